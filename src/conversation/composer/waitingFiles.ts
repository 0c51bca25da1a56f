import { toastError } from "../../core/http/toastError";
import type { Composer } from "./composer";

export const mostFiles = 100;

const isAudio = ({ type }: File) => type.startsWith("audio/");

/** Files join those that wait. Too many at once are refused together. */
function addMedias(composer: Composer, files: File[]): boolean {
  const { selectedMedias } = composer.getState();
  if (files.length && selectedMedias.length + files.length > mostFiles) {
    toastError(`Máximo de ${mostFiles} arquivos permitido`);
    return false;
  }
  composer.setState({ selectedMedias: [...selectedMedias, ...files] });
  return true;
}

/** Takes files that were chosen, pasted or dropped. Sounds go a way of their own. */
export function changeMedias(composer: Composer, files: File[]): void {
  const sounds = files.filter(isAudio);
  const taken = addMedias(
    composer,
    files.filter((file) => !isAudio(file)),
  );
  if (taken && sounds.length) composer.setState({ pendingAudioFiles: sounds });
}

export function addMoreMedias(composer: Composer, files: File[]): void {
  addMedias(
    composer,
    files.filter((file) => !isAudio(file)),
  );
}

/** What is taken out is not sent, not even when it is on its way already. */
export function removeMedias(composer: Composer, removed: File[]): void {
  const { selectedMedias, upload } = composer.getState();
  composer.setState({ selectedMedias: selectedMedias.filter((file) => !removed.includes(file)) });
  if (upload && removed.includes(upload.file)) upload.control.abort();
}

export function dropAudioFiles(composer: Composer): void {
  const { upload, pendingAudioFiles } = composer.getState();
  composer.setState({ pendingAudioFiles: [] });
  if (upload && pendingAudioFiles.includes(upload.file)) upload.control.abort();
}
