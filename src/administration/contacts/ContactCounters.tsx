/*
 * Draws four number cards over the contact table. Three figures and the base of the fourth are
 * counted from the contacts loaded so far, not from the whole company; the number of ticked rows
 * comes from the parent and is added to the last card only when above zero.
 */
import ForumOutlined from "@mui/icons-material/ForumOutlined";
import HowToReg from "@mui/icons-material/HowToReg";
import MailOutline from "@mui/icons-material/MailOutlined";
import PeopleAlt from "@mui/icons-material/PeopleAlt";
import { MetricCard } from "../../core/kit/show/MetricCard";
import styles from "./ContactsPage.module.css";
import type { Contact } from "./contact";
import { countContacts } from "./contactsTable";

/** What the loaded contacts are, once there are any, and how many of them are ticked. */
export function ContactCounters({ contacts, ticked }: { contacts: Contact[] | undefined; ticked: number }) {
  // Before the first load the empty object leaves each figure undefined rather than 0. An empty
  // list is not undefined, so it does get counted.
  const { loaded, active, withEmail, attended } = contacts ? countContacts(contacts) : {};
  return (
    <div className={styles.counters}>
      <MetricCard icon={<PeopleAlt />} label="Contatos carregados" value={loaded} />
      <MetricCard icon={<HowToReg />} label="Ativos" value={active} tone="success" />
      <MetricCard icon={<MailOutline />} label="Com e-mail" value={withEmail} tone="info" />
      <MetricCard
        icon={<ForumOutlined />}
        label="Com atendimento"
        value={
          ticked > 0 ? (
            <>
              {attended} <small className={styles.ticked}>· {ticked} selecionado(s)</small>
            </>
          ) : (
            attended
          )
        }
        tone="warning"
      />
    </div>
  );
}
