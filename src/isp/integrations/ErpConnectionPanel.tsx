/*
 * Shows the state of both ERP connections, which one the AI uses, and the card of one of them for
 * editing. Three readings feed it: the provider in use and one connection per ERP, whose hook also
 * gets the means to read the provider again. The first card is picked from the answers, and from
 * then on only the agent's choice changes it.
 */
import Chip from "@mui/material/Chip";
import { useState } from "react";
import { useLoad } from "../../core/data/useLoad";
import { known } from "../../core/format/known";
import { Choice } from "../../core/kit/form/controls";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { type Erp, erpNames, firstErp } from "./erpConnection";
import { readErpInUse } from "./erpConnectionService";
import { HubsoftCard } from "./HubsoftCard";
import styles from "./integrations.module.css";
import { SgpCard } from "./SgpCard";
import { useErpConnection } from "./useErpConnection";

const erps = Object.keys(erpNames) as Erp[];

/** Connects an internet provider's company to its ERP. */
export function ErpConnectionPanel() {
  const inUse = useLoad("erp-provider", readErpInUse, { report: false });
  const readInUse = () => inUse.reload("background");
  const hubsoft = useErpConnection("hubsoft", readInUse);
  const sgp = useErpConnection("sgp", readInUse);
  const [chosen, setChosen] = useState<Erp | null>(null);
  // Decided once: later answers never take away the card in which somebody works.
  if (!chosen && hubsoft.status && sgp.status && !inUse.loading) {
    // Setting state while rendering makes React render again at once; the test of chosen above
    // keeps this from looping.
    setChosen(firstErp(hubsoft.status, sgp.status));
  }
  const states = { hubsoft, sgp };
  // A connection that could not be read may be the one in use; its card says so, with another try.
  const unread = erps.find((erp) => !states[erp].status && states[erp].reading.error !== undefined);
  // If Hubsoft's reading failed and nothing is chosen yet, its card is shown; once something is
  // chosen, a failure no longer moves the view.
  const shown = chosen ?? unread ?? "sgp";
  const provider = inUse.data?.provider;

  // Both cards stay mounted and one is merely hidden, so what was typed in a card survives a
  // switch to the other.
  return (
    <>
      <section className={`${styles.card} ${styles.row}`} aria-labelledby="company-erp">
        <h2 id="company-erp">ERP da empresa</h2>
        {erps.map((erp) => (
          <Chip
            key={erp}
            size="small"
            variant="outlined"
            label={`${erpNames[erp]}: ${known(states[erp].status, ({ configured }) => (configured ? "configurado" : "pendente"))}`}
          />
        ))}
        {provider && erpNames[provider] && (
          <Chip size="small" color="primary" label={`Em uso pela IA: ${erpNames[provider]}`} />
        )}
        <LoadNotice small of={inUse} unread="Não foi possível consultar qual ERP a IA usa." />
        <Choice
          fullWidth={false}
          label="Selecionar ERP"
          className={styles.choice}
          value={shown}
          options={erps.map((erp) => ({ value: erp, label: erpNames[erp] }))}
          onChange={setChosen}
        />
      </section>
      <HubsoftCard erp={hubsoft} hidden={shown !== "hubsoft"} />
      <SgpCard erp={sgp} hidden={shown !== "sgp"} />
    </>
  );
}
