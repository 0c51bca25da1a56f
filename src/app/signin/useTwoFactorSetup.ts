import { useEffect, useEffectEvent, useRef, useState } from "react";
import { setUpTwoFactor, type TwoFactorSetup } from "../../administration/account/twoFactorService";
import { toastError } from "../../core/http/toastError";
import type { User } from "../../core/session/user";

/**
 * The secret for the authenticator of a user who has none yet. Every set-up makes the former secret
 * worthless, so one that is held or under way is never asked for again.
 */
export function useTwoFactorSetup(user: User) {
  const [twoFactorSetup, setTwoFactorSetup] = useState<TwoFactorSetup | null>(null);
  const [failed, setFailed] = useState(false);
  const asked = useRef(false);

  const ask = async () => {
    if (asked.current) return;
    asked.current = true;
    setFailed(false);
    try {
      setTwoFactorSetup(await setUpTwoFactor());
    } catch (failure) {
      asked.current = false;
      setFailed(true);
      toastError(failure);
    }
  };

  const askForUser = useEffectEvent(() => {
    if (user.mustSetupTwoFactor) void ask();
  });
  // A failed set-up is tried again when the record changes.
  useEffect(() => askForUser(), [user]);

  return { twoFactorSetup, failed, ask };
}
