import type { Loaded } from "../../core/data/useLoad";
import type { Save, WorkOptions } from "../../core/data/useSave";
import { wholeList } from "../../core/data/wholeList";
import type { ExtensionsScreenData } from "./extensionService";

interface Done {
  /** What is told then. */
  text?: string;
  /** What the lists show at once, whatever becomes of the reading that follows. */
  shows?: (data: ExtensionsScreenData) => Partial<ExtensionsScreenData>;
}

/** What the sections of extensions, groups, queues and returns have in common. */
export interface ExtensionsScreen extends Pick<Save, "isSaving"> {
  load: Loaded<ExtensionsScreenData>;
  /** The section lives on while another one is looked at. */
  shown: boolean;
  /** Does something with a record or form, says that it is done and reads everything again. */
  act: (
    of: Pick<WorkOptions, "record" | "action">,
    work: () => Promise<unknown>,
    done?: Done,
  ) => Promise<boolean>;
}

/** One of the lists, as a table takes it. */
export const tableOf = <T>(load: Loaded<ExtensionsScreenData>, pick: (data: ExtensionsScreenData) => T[]) =>
  wholeList({ ...load, data: load.data && pick(load.data) });
