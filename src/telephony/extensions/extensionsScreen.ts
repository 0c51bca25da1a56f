import type { Loaded } from "../../core/data/useLoad";
import type { WorkOptions } from "../../core/data/useSave";
import { wholeList } from "../../core/data/wholeList";
import type { ExtensionsScreenData } from "./extensionService";

/** What the sections of extensions, groups, queues and returns have in common. */
export interface ExtensionsScreen {
  load: Loaded<ExtensionsScreenData>;
  /** Something is read or done at this moment. */
  busy: boolean;
  /** Does something with a record or form, says that it is done and reads everything again. */
  act: (
    of: Pick<WorkOptions, "record" | "action">,
    work: () => Promise<unknown>,
    done?: string,
  ) => Promise<boolean>;
}

/** One of the lists, as a table takes it. */
export const tableOf = <T>(load: Loaded<ExtensionsScreenData>, pick: (data: ExtensionsScreenData) => T[]) =>
  wholeList({ ...load, data: load.data && pick(load.data) });
