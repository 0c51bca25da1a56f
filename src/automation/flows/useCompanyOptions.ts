/*
 * Keeps unsaved changes to the company's PIX and audio options as a sparse patch over the
 * configuration it is given. The change functions merge into that patch, `pix` and `audio` show it
 * laid over the configuration, and applying sends the patch alone before taking what was sent out
 * of it.
 */
import { useState } from "react";
import { useKeepPage } from "../../core/browser/useKeepPage";
import { changedSince } from "../../core/data/changedSince";
import { toast } from "../../core/notify/toast";
import { type AutomationConfig, saveAutomationConfig } from "./flowService";
import { type AudioOptions, audioOptionsOf, normalizePixBilling, type PixBilling } from "./runtimeGuards";

type Pending = Partial<AudioOptions> & { pixBilling?: Partial<PixBilling> };

/** How the company's invoices and its AI speak, whatever the flow. Changes wait here until they are applied. */
export function useCompanyOptions({ config, audio, pixBilling }: AutomationConfig) {
  const [pending, setPending] = useState<Pending>({});
  useKeepPage(Object.keys(pending).length > 0);
  const { pixBilling: pixChanges = {}, ...audioChanges } = pending;
  const pix = { ...normalizePixBilling(pixBilling ?? (config?.pixBilling as object)), ...pixChanges };
  const voice = { ...audioOptionsOf(audio ?? config), ...audioChanges };
  return {
    pix,
    audio: voice,
    changePix: (patch: Partial<PixBilling>) =>
      setPending((held) => ({ ...held, pixBilling: { ...held.pixBilling, ...patch } })),
    changeAudio: (patch: Partial<AudioOptions>) => setPending((held) => ({ ...held, ...patch })),
    /** `onApplied` gets what the company has now. */
    applyCompanyOptions: async (onApplied: (config: AutomationConfig) => void) => {
      await saveAutomationConfig(pending);
      toast.success("Configurações gerais de PIX e áudio aplicadas à empresa.");
      onApplied({ pixBilling: pix, audio: { ...voice } });
      // The state of now is compared with the `pending` that was sent, so that a change made
      // during the request is not dropped with the rest. `pixBilling` goes back in only when it
      // has keys: an empty one would still count as a key of `pending` and keep the page held.
      setPending(({ pixBilling: pix, ...held }) => {
        const { pixBilling: sentPix, ...sent } = pending;
        const left = changedSince(pix ?? {}, sentPix ?? {});
        return { ...changedSince(held, sent), ...(Object.keys(left).length > 0 && { pixBilling: left }) };
      });
    },
  };
}
