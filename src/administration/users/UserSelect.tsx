import { useLoad } from "../../core/data/useLoad";
import { type RecordChoice, RecordSelect } from "../../core/kit/form/RecordSelect";
import { listUserNames } from "./userService";

/** Chooses one of the company's people, or nobody. */
export function UserSelect(choice: RecordChoice) {
  return <RecordSelect {...choice} records={useLoad("users", listUserNames)} />;
}
