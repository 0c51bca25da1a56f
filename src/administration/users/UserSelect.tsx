import { useChoices } from "../../core/data/useChoices";
import { type RecordChoice, RecordSelect } from "../../core/kit/form/RecordSelect";
import { listUserNames } from "./userService";

/** Chooses one of the company's people, or nobody. */
export function UserSelect(choice: RecordChoice) {
  return <RecordSelect {...choice} records={useChoices("user", "users", listUserNames)} />;
}
