import collector from "./collector.js?url&no-inline";

interface Session {
  control: AbortController;
  stream?: MediaStream;
  context?: AudioContext;
  /** Gives the end of the recording. */
  finish?: () => Promise<File>;
}

/** There is one microphone, so one recording runs at a time in the whole page. */
let current: Session | undefined;

async function release({ stream, context }: Session): Promise<void> {
  for (const track of stream?.getTracks() ?? []) track.stop();
  if (context && context.state !== "closed") await context.close();
}

async function createEncoder(sampleRate: number) {
  const { createMp3Encoder } = await import("wasm-media-encoders");
  const encoder = await createMp3Encoder();
  encoder.configure({ sampleRate, channels: 1, bitrate: 128 });
  return encoder;
}

const refusals: Partial<Record<string, string>> = {
  NotAllowedError:
    "O navegador não liberou o microfone. Permita o uso dele nas configurações do site e tente de novo.",
  NotFoundError: "Nenhum microfone encontrado. Conecte um e tente de novo.",
  NotReadableError: "O microfone está em uso por outro programa. Feche-o e tente de novo.",
};

async function openMicrophone(): Promise<MediaStream> {
  if (!navigator.mediaDevices) throw new Error("Este navegador não permite gravar áudio nesta página.");
  try {
    return await navigator.mediaDevices.getUserMedia({ audio: true });
  } catch (failure) {
    // Browsers explain it in words for developers.
    const text = refusals[(failure as Error).name];
    throw text ? new Error(text, { cause: failure }) : failure;
  }
}

/** Without any sound output, Firefox never starts the context, and never says so. */
export class NoSoundOutput extends Error {
  override message = "Não foi possível gravar. Conecte um fone ou alto-falante.";
}

async function run(context: AudioContext): Promise<void> {
  const waited = new Promise<never>((_, fail) => setTimeout(fail, 5000, new NoSoundOutput()));
  await Promise.race([context.resume(), waited]);
}

async function prepare(session: Session): Promise<void> {
  session.stream = await openMicrophone();
  session.control.signal.throwIfAborted();
  const context = new AudioContext();
  session.context = context;
  const encoder = await createEncoder(context.sampleRate);
  await context.audioWorklet.addModule(collector);

  const pieces: BlobPart[] = [];
  const node = new AudioWorkletNode(context, "collector", {
    numberOfOutputs: 0,
    channelCount: 1,
    channelCountMode: "explicit",
  });
  // The encoder uses its memory again for the next piece.
  node.port.onmessage = ({ data }: MessageEvent<Float32Array>) =>
    void pieces.push(encoder.encode([data]).slice());
  context.createMediaStreamSource(session.stream).connect(node);
  await run(context);
  session.finish = async () => {
    await release(session);
    node.port.close();
    return new File([...pieces, encoder.finalize().slice()], "gravacao.mp3", { type: "audio/mpeg" });
  };
}

/** Records the microphone as MP3. */
export const recorder = {
  /** Resolves when the recording runs. Rejects when it was cancelled meanwhile, or the microphone refused. */
  async start(): Promise<void> {
    recorder.cancel();
    const session: Session = { control: new AbortController() };
    current = session;
    const { signal } = session.control;
    // The browser may ask for the microphone as long as it likes; whoever cancels doesn't wait for the answer.
    const cancelled = new Promise<never>((_, stop) => {
      signal.addEventListener("abort", () => stop(signal.reason));
    });
    const prepared = prepare(session)
      .then(() => signal.throwIfAborted())
      .catch((failure) => {
        if (current === session) current = undefined;
        // A context that never started may never close either.
        void release(session);
        throw failure;
      });
    await Promise.race([prepared, cancelled]);
  },

  /** Ends the recording, sets the microphone free and gives the file. */
  async stop(): Promise<File> {
    const finish = current?.finish;
    if (!finish) throw new Error("Nenhuma gravação em andamento.");
    current = undefined;
    return finish();
  },

  /** Ends the recording, if one runs or is about to, and forgets it. */
  cancel(): void {
    const session = current;
    current = undefined;
    session?.control.abort();
    if (session) void release(session);
  },
};
