import { useEffect, useEffectEvent, useState } from "react";
import { useObjectUrl } from "../../core/browser/useObjectUrl";
import { useLoad } from "../../core/data/useLoad";
import { usePoll } from "../../core/data/usePoll";
import { isNotFound } from "../../core/http/failure";
import { toast } from "../../core/notify/toast";
import { readRecording, readVoiceCall } from "./collectionService";
import { hasEnded, type VoiceCall } from "./voiceCollection";

const betweenReads = 2500;

export interface FollowedCall {
  call: VoiceCall | null;
  /** It goes on, as far as is known. */
  inProgress: boolean;
  /** Its state could not be read lately; it is asked for again all the same. */
  lost: boolean;
  /** Where its recording can be heard, once there is one. */
  recording: string | undefined;
  followVoiceCall: (placed: VoiceCall | null) => void;
}

/** Follows an automatic call to its end, and fetches its recording. It may have begun `before`. */
export function useVoiceCall(onEnded?: () => void, before: VoiceCall | null = null): FollowedCall {
  const [placed, followVoiceCall] = useState(before);
  const { data, error } = usePoll(
    placed?.id,
    (signal) => readVoiceCall(placed?.id ?? 0, signal),
    (read) => (read && hasEnded(read) ? null : betweenReads),
    { delay: betweenReads },
  );
  const call = data ?? placed;
  // Nothing more is heard of a call that the back end has forgotten.
  const forgotten = isNotFound(error);
  const ended = forgotten || Boolean(data && hasEnded(data));
  const tell = useEffectEvent(() => {
    if (forgotten) {
      followVoiceCall(null);
      toast.info("O resultado da ligação não foi encontrado.");
    }
    onEnded?.();
  });
  useEffect(() => {
    if (ended) tell();
  }, [ended]);

  const recordingId = ended ? data?.recordingId : null;
  const { data: recorded } = useLoad(recordingId, (signal) => readRecording(recordingId ?? "", signal), {
    reread: false,
  });
  const lost = error !== undefined;
  return {
    call,
    inProgress: call !== null && !hasEnded(call),
    lost,
    recording: useObjectUrl(recorded),
    followVoiceCall,
  };
}
