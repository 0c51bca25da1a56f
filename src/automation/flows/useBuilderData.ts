import { listQueues } from "../../administration/queues/queueService";
import { useChoices } from "../../core/data/useChoices";
import { type Loaded, useLoad } from "../../core/data/useLoad";
import type { ErpCapabilityContract } from "./actionCatalog";
import { type BuilderData, readBuilderData, readCapabilities } from "./flowService";

const unreadContract: ErpCapabilityContract = { capabilities: [], unread: true };
const isSettled = ({ data, error }: Pick<Loaded<unknown>, "data" | "error">) =>
  data !== undefined || error !== undefined;

/**
 * Everything that the builder shows beside the flow. Queues and what the ERP can do are read for themselves: without
 * them people go on all the same, and know what is missing.
 */
export function useBuilderData() {
  const builder = useLoad("builder", readBuilderData);
  const queues = useChoices("queue", "queues", (signal) => listQueues(signal), { report: false });
  const contract = useLoad("contract", readCapabilities, { report: false });
  const data: BuilderData | undefined =
    builder.data && isSettled(queues) && isSettled(contract)
      ? {
          ...builder.data,
          queues: queues.data ?? [],
          queuesUnread: queues.data === undefined,
          contract: contract.data ?? unreadContract,
        }
      : undefined;
  return {
    ...builder,
    data,
    queues,
    contract,
    /** What may have changed since, for a dialog that makes a flow of it. */
    refresh: () => {
      for (const reading of [builder, queues, contract]) reading.reload("background");
    },
  };
}
