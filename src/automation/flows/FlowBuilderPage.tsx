/*
 * Builds the page on which flows are edited. FlowBuilderPage creates the flow store and loads the
 * builder data, and FlowBuilder mounts once that data is there. Three things are then kept in
 * step: the edited flow in the store, the list in data.flows and the id in the address. The follow
 * effect brings the store in line when the list, the configuration or the address changes, while
 * openFlow and goTo carry a choice on the page back to the address. Child components reach all
 * this through the builder context, and whatever replaces the edited flow at the user's wish
 * passes mayLeave first.
 */
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import { useEffect, useEffectEvent, useState } from "react";
import { useLocation, useNavigate, useParams } from "react-router";
import { useKeepPage } from "../../core/browser/useKeepPage";
import { dropRecord, putRecord } from "../../core/data/records";
import { useIsShown } from "../../core/data/useIsShown";
import { useLoad } from "../../core/data/useLoad";
import { useOpened } from "../../core/data/useOpened";
import { lazyDialog } from "../../core/kit/dialog/lazyDialog";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { PageHeader } from "../../core/kit/page/PageHeader";
import { useAsk } from "../../core/kit/page/useAsk";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { StaleNotice } from "../../core/kit/show/StaleNotice";
import { toast } from "../../core/notify/toast";
import { paths } from "../../core/routes/paths";
import {
  type ActionOption,
  actionBlockType,
  actionData,
  actionMessages,
  actionOptionsFor,
  contractUnread,
  whyUnavailable,
} from "./actionCatalog";
import {
  type Builder,
  BuilderContext,
  type BuilderDialog,
  type BuilderMode,
  type BuilderTab,
} from "./BuilderContext";
import { BuilderDialogs } from "./BuilderDialogs";
import { BuilderHeader } from "./BuilderHeader";
import { BuilderTabs } from "./BuilderTabs";
import type { AutomationFlow } from "./flow";
import { type BuilderData, type HeldFlow, readFlow } from "./flowService";
import {
  FlowStoreContext,
  isChanged,
  selectedBlock,
  useBuilderStore,
  useFlow,
  useFlowStore,
} from "./flowStore";
import { normalizeRuntimeGuards } from "./runtimeGuards";
import { useBuilderData } from "./useBuilderData";
import { useCompanyOptions } from "./useCompanyOptions";
import { useFlowCreation } from "./useFlowCreation";
import { useFlowOperations } from "./useFlowOperations";

const BlockEditorDialog = lazyDialog(() =>
  import("./block/BlockEditorDialog").then((module) => module.BlockEditorDialog),
);

/**
 * Stands in when the configuration has no aiIntegration at all. It brings its own message, so
 * aiOff is seen only when a configured integration has an empty one.
 */
const noAi = { active: false, status: "inactive", message: "IA não configurada" };
const aiOff = "Integração com IA inativa. Configure o provedor para usar blocos de IA.";

/**
 * Narrows data to a loaded value, which the page guarantees by rendering FlowBuilder only when
 * data is there.
 */
interface Props extends Omit<ReturnType<typeof useBuilderData>, "data"> {
  data: BuilderData;
}

function FlowBuilder({ data, reload, setData, queues, contract, refresh }: Props) {
  const store = useFlowStore();
  const { edits } = store;
  const { flowId } = useParams();
  const { pathname } = useLocation();
  const navigate = useNavigate();
  const ask = useAsk();
  const isShown = useIsShown();
  const [tab, setTab] = useState<BuilderTab>("build");
  const [mode, setMode] = useState<BuilderMode>("tree");
  // Null means that the block editor is closed; otherwise it names the tab the editor opens on.
  const [part, setPart, closePart] = useOpened<"content" | "action" | "path">();
  const [dialog, setDialog, closeDialog] = useOpened<BuilderDialog>();
  const editedId = useFlow(({ flow }) => flow.id);
  const opened = useFlow((state) => state.opened);
  const changed = useFlow(isChanged);
  const returned = useFlow((state) => state.returned);
  // The block editor needs this as well as an open part, so it disappears when the selection no
  // longer leads to a block.
  const hasBlock = useFlow((state) => Boolean(selectedBlock(state)));
  useKeepPage(changed);

  // The list may be hours old, and a colleague have changed the flow since.
  useLoad(
    editedId ? opened : null,
    async (signal) => {
      // Remembered before the request so that the answer can be matched to it. If base has become
      // another object by the time the record arrives, the record belongs to an outdated state and
      // is not handed to the store.
      const { base } = store.getState();
      const record = await readFlow(Number(editedId), signal);
      if (!signal.aborted && store.getState().base === base) edits.readAgain(record);
      return record;
    },
    { report: false },
  );

  const options = useCompanyOptions(data.config);
  const ai = data.config.aiIntegration ?? noAi;
  // An empty message falls back too, which ?? would let through.
  const aiMessage = ai.message || aiOff;
  // Only this page's own addresses follow the flow; the older one stays as it is.
  const follows = pathname.startsWith(paths.automations);
  // Does nothing on an address outside the automations or once the page is no longer shown, so a
  // late answer can't pull the user back. Going to the present address is skipped as well, which
  // avoids a second history entry for the same flow. Pass replace for corrections that the Back
  // button should not return to.
  const goTo = (id: number | undefined, replace = false) => {
    if (!follows || !isShown()) return;
    const address = id ? paths.automationActions(id) : paths.automations;
    if (address !== pathname) void navigate(address, { replace });
  };

  // A missing or non-numeric id becomes NaN and then undefined, as does 0, so such an address asks
  // for no listed flow.
  const wantedId = Number(flowId) || undefined;
  const wanted = data.flows.find(({ id }) => id === wantedId);
  // With flows 1 and 2 listed and 1 being edited, address id 42 is lost. If 42 itself is being
  // edited, it is not, even though the list lacks it.
  const isLost = flowId !== undefined && !wanted && editedId !== wantedId;
  /** The list is right at once, also when it can't be read again just now. */
  const changeFlows = (change: (flows: HeldFlow[]) => HeldFlow[]) => {
    setData((held) => held && { ...held, flows: change(held.flows) });
    reload();
  };
  // A flow without an id is not put in the list, but the list is still read again.
  const keepListed = (flow: AutomationFlow) => {
    edits.know([flow]);
    changeFlows((flows) => (flow.id ? putRecord(flows, flow as HeldFlow) : flows));
  };
  const showListed = (flows: HeldFlow[]) => {
    edits.know(flows);
    changeFlows(() => flows);
  };
  // These callbacks use clearValidation, which is assigned from the result of this very call. That
  // works because they run after the render, so they must not be called while the hook itself is
  // running.
  const operations = useFlowOperations({
    flows: data.flows,
    onChanged: keepListed,
    onListed: showListed,
    onSaved: (id) => goTo(id, true),
    onDeleted: (id) => {
      // data.flows still holds the deleted flow here, so it is dropped before the first remaining
      // one is taken. That one is opened only if the deleted flow was being edited; with none
      // left, a new flow is started. Deleting another flow leaves the edited one alone.
      const [next] = dropRecord(data.flows, id);
      const { flow } = store.getState();
      if (flow.id === id && next) edits.openFlow(next);
      else if (flow.id === id) edits.startNew();
      clearValidation();
      changeFlows((flows) => dropRecord(flows, id));
    },
  });
  const { busy, start, showUnseen, saveDraft, clearValidation } = operations;

  /** Nobody loses an hour's work by choosing another flow. */
  const mayLeave = async () =>
    !isChanged(store.getState()) ||
    ask("Descartar alterações?", "As alterações deste fluxo que não foram salvas serão perdidas.");
  // Replaces the edited flow without asking, so callers must have awaited mayLeave. The block
  // editor is closed because its block belonged to the flow before.
  const openFlow = (flow: AutomationFlow) => {
    edits.know([flow]);
    edits.openFlow(flow);
    clearValidation();
    setPart(null);
    goTo(flow.id);
  };

  // As an effect event it sees the latest wanted flow and list without these having to be
  // dependencies. The company's guards are set first, before a flow is opened. Then one case
  // applies: the address names another flow, nothing has been chosen yet, or the listed status
  // differs from the edited one.
  const follow = useEffectEvent(async () => {
    const { chosen, flow, base } = store.getState();
    edits.setCompany(normalizeRuntimeGuards(data.config.config));
    // Needed for the first list only; later ones are made known by keepListed and showListed.
    if (!chosen) edits.know(data.flows);
    const listed = data.flows.find(({ id }) => id === flow.id);
    if (wanted && flow.id !== wantedId) {
      // The browser's way back led here.
      if (await mayLeave()) openFlow(wanted);
      else goTo(store.getState().flow.id, true);
    } else if (!chosen) {
      const [first] = data.flows;
      if (first) edits.openFlow(first);
      else edits.startNew();
    } else if (listed && listed.status !== flow.status) {
      // Another flow has taken its place, or it was published elsewhere; that decides how it is saved.
      edits.adopt({ ...base, ...(listed.status && { status: listed.status }) });
    }
  });
  // The void matters: React would take a returned promise for a cleanup function.
  useEffect(() => void follow(), [data.flows, data.config, flowId]);

  // The base is read after the answer, so it is the one that holds at that moment.
  const discard = async () => {
    if (await mayLeave()) openFlow(store.getState().base);
  };
  // Choosing the flow that is already open does nothing, so its unsaved changes stay.
  const selectFlow = async (flow: AutomationFlow) => {
    if (flow.id !== editedId && (await mayLeave())) openFlow(flow);
  };
  /** The new flow is in the list in any case; whoever has unsaved work may go on with that. */
  const showCreated = async (flow: AutomationFlow, shownIn = mode) => {
    keepListed(flow);
    // Creating takes time, so the page may have been left meanwhile; in that case no question is
    // asked either.
    if (!isShown() || !(await mayLeave())) return;
    openFlow(flow);
    setTab("build");
    setMode(shownIn);
  };
  const { createFromWizard, createFromTemplate, beginAnew } = useFlowCreation({
    start,
    showUnseen,
    onCreated: (flow, shownIn) => void showCreated(flow, shownIn),
  });
  // Leads to the address without an id and keeps the history entry, so Back returns to the former
  // flow and runs through follow.
  const startNewFlow = async () => {
    if (!(await mayLeave())) return;
    edits.startNew();
    clearValidation();
    setPart(null);
    setTab("build");
    goTo(undefined);
  };

  // Without an id the present selection stays and only the tab is chosen.
  const openBlock: Builder["openBlock"] = (id, opened = "content") => {
    if (id) edits.select(id);
    setPart(opened);
  };
  const addBlock: Builder["addBlock"] = (type, preset) => {
    if (type === "ai" && !ai.active) {
      toast.warning(aiMessage);
      return;
    }
    edits.addBlock(type, preset);
    setPart("content");
  };
  const createBlockFromAction = (option: ActionOption) => {
    if (!option.available) {
      toast.warning(whyUnavailable(option));
      return;
    }
    // The message key is left out when the action has none, as an undefined value would still
    // overwrite one when spread. "falar_humano" gives a "human" block with its transfer text,
    // "agendar_horario" an "action" block without a message.
    const message = actionMessages[option.value];
    addBlock(actionBlockType(option.value), {
      label: option.label,
      data: { ...actionData(option), ...(message && { message }) },
    });
  };
  // Falls back to creating a block when none is selected or the start is, since changing the
  // start's type would take it away. An unavailable action goes the same way, where it ends in a
  // warning and changes nothing. The block's own message is kept.
  const applyActionToBlock = (option: ActionOption) => {
    const block = selectedBlock(store.getState());
    if (!option.available || !block || block.type === "start") {
      createBlockFromAction(option);
      return;
    }
    edits.patchBlock(block.id, { label: option.label, type: actionBlockType(option.value) });
    edits.patchBlockData(block.id, actionData(option));
    toast.success(`Acao "${option.label}" aplicada ao bloco selecionado.`);
  };

  // The value is a dialog's name or a whole template, as applyTemplate passes one. The wizard also
  // begins anew each time it is opened.
  const openDialog = (next: BuilderDialog) => {
    setDialog(next);
    if (next === "wizard") beginAnew();
    if (next !== "test") refresh();
  };

  const builder: Builder = {
    data,
    actions: actionOptionsFor(data.contract),
    ai,
    aiMessage,
    busy,
    tab,
    setTab,
    mode,
    setMode,
    openBlock,
    addBlock,
    createBlockFromAction,
    applyActionToBlock,
    openDialog,
    // A template with a providerTemplate goes through its dialog first; the others are created at
    // once.
    applyTemplate: (template) =>
      template.settings?.providerTemplate ? openDialog(template) : createFromTemplate(template),
    selectFlow: (flow) => void selectFlow(flow),
    startNewFlow: () => void startNewFlow(),
    saveDraft,
    ...options,
  };

  // Applied company options are merged over the held configuration, so its other fields stay. The
  // new configuration object makes follow run again, which passes the guards to the store.
  return (
    <BuilderContext value={builder}>
      <BuilderHeader operations={operations} lostId={isLost ? flowId : undefined} />
      <StaleNotice of={{ ...queues, answer: data }} text="Não foi possível carregar as filas." />
      <StaleNotice of={{ ...contract, answer: data }} text={contractUnread} />
      {returned && changed && (
        <Alert
          severity="warning"
          action={
            <Button color="inherit" onClick={() => void discard()}>
              Descartar alterações
            </Button>
          }
        >
          Há alterações que ainda não foram salvas.
        </Alert>
      )}
      <BuilderTabs
        operations={operations}
        onApplyOptions={() =>
          void start("apply", () =>
            options.applyCompanyOptions((applied) =>
              setData((held) => held && { ...held, config: { ...held.config, ...applied } }),
            ),
          )
        }
      />
      <BlockEditorDialog open={part !== null && hasBlock} part={part ?? "content"} onClose={closePart} />
      <BuilderDialogs
        dialog={dialog}
        onClose={closeDialog}
        onListed={showListed}
        onCreated={(flow) => void showCreated(flow)}
        createFromWizard={createFromWizard}
      />
    </BuilderContext>
  );
}

/** Where administrators make the flows that answer customers before a person does. */
export default function FlowBuilderPage() {
  // Created above the loading switch, so the edited flow does not depend on FlowBuilder staying
  // mounted.
  const store = useBuilderStore();
  const { data, ...reading } = useBuilderData();
  return (
    <FlowStoreContext value={store}>
      <MainContainer>
        {data ? (
          <FlowBuilder data={data} {...reading} />
        ) : (
          <>
            <PageHeader title="Fluxos de Atendimento" />
            <LoadNotice of={{ data, ...reading }} rows={6} />
          </>
        )}
      </MainContainer>
    </FlowStoreContext>
  );
}
