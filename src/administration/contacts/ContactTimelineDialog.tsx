/*
 * Shows one contact's history in a dialog: it loads the timeline by the contact's id, then draws
 * counters and four lists from that one answer. `Timeline` turns tickets, messages, notes and
 * equipment into the common shape `Entry`, and `Section` draws each list without knowing where it
 * came from. Missing parts of the answer are bridged along the way by zeros, dashes or a sentence
 * that nothing was found.
 */
import Chip from "@mui/material/Chip";
import DialogContent from "@mui/material/DialogContent";
import type { ReactNode } from "react";
import { useLoad } from "../../core/data/useLoad";
import { cutText } from "../../core/format/cutText";
import { formatDateTime } from "../../core/format/dates";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { FactList } from "../../core/kit/show/FactList";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import styles from "./ContactTimelineDialog.module.css";
import { readTimeline } from "./contactService";
import type { ContactTimeline } from "./contactTimeline";

type Text = string | null | undefined;

const longest = 120;
/**
 * `||` rather than `??` lets an empty text end as a dash too, not only a missing one.
 */
const shorten = (text: Text) => cutText(text, longest) || "-";
const moment = (value: Text) => formatDateTime(value, "-");

/**
 * `id` becomes the React key, so it has to be unique within its own list; a ticket and a note may
 * share one.
 */
interface Entry {
  id: number;
  title: string;
  lines: string[];
}

interface SectionProps {
  title: string;
  none: string;
  entries: Entry[] | undefined;
}

/**
 * The default stands in for `undefined` only, not for `null`: a list missing from the answer then
 * shows the sentence in `none`.
 */
function Section({ title, none, entries = [] }: SectionProps) {
  return (
    <section className={styles.section}>
      <h3>{title}</h3>
      {entries.length === 0 && <p>{none}</p>}
      <ul>
        {entries.map((entry) => (
          <li key={entry.id}>
            <strong>{entry.title}</strong>
            {entry.lines.map((line, place) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: the lines of an entry have their fixed places
              <span key={place}>{line}</span>
            ))}
          </li>
        ))}
      </ul>
    </section>
  );
}

/**
 * The counters come from `summary` and not from the lengths of the lists, so the two may differ.
 * Titles are joined from several fields: ticket 12 with status "open" and no channel reads "#12 ·
 * open · whatsapp", and a message without a media type is called "texto".
 */
function Timeline({ summary = {}, tickets, messages, notes, equipments }: ContactTimeline) {
  return (
    <>
      <FactList
        className={styles.counters}
        facts={[
          ["Atendimentos", summary.tickets ?? 0],
          ["Mensagens recentes", summary.messages ?? 0],
          ["Notas", summary.notes ?? 0],
          ["Equipamentos", summary.equipments ?? 0],
        ]}
      />
      <Section
        title="Últimos atendimentos"
        none="Nenhum atendimento encontrado para este contato."
        entries={tickets?.map(({ id, status, channelType, updatedAt, queue, user, lastMessage }) => ({
          id,
          title: `#${id} · ${status} · ${channelType || "whatsapp"}`,
          lines: [
            `${moment(updatedAt)} · Fila: ${queue?.name || "-"} · Atendente: ${user?.name || "-"}`,
            shorten(lastMessage),
          ],
        }))}
      />
      <Section
        title="Mensagens recentes"
        none="Nenhuma mensagem recente encontrada."
        entries={messages?.map(({ id, fromMe, mediaType, createdAt, body }) => ({
          id,
          title: `${fromMe ? "Atendente/IA" : "Cliente"} · ${mediaType || "texto"} · ${moment(createdAt)}`,
          lines: [shorten(body)],
        }))}
      />
      <Section
        title="Notas internas"
        none="Nenhuma nota interna vinculada."
        entries={notes?.map(({ id, note, createdAt, user }) => ({
          id,
          title: shorten(note),
          lines: [`${moment(createdAt)} · ${user?.name || "Usuário"}`],
        }))}
      />
      <Section
        title="Equipamentos vinculados"
        none="Nenhum equipamento vinculado ao contato."
        entries={equipments?.map(({ id, product, status, serialNumber, macAddress, assetTag }) => ({
          id,
          title: `${product?.name || "Equipamento"} · ${status || "-"}`,
          lines: [
            `Serial: ${serialNumber || "-"} · MAC: ${macAddress || "-"} · Patrimônio: ${assetTag || "-"}`,
          ],
        }))}
      />
    </>
  );
}

interface Props {
  contactId: number;
  onClose: () => void;
}

/** All that is known of a contact: conversations, messages, notes and equipment. */
export function ContactTimelineDialog({ contactId, onClose }: Props): ReactNode {
  // The signal is handed on to the request, so that a load which is no longer wanted can be
  // cancelled.
  const timeline = useLoad(contactId, (signal) => readTimeline(contactId, signal), { report: false });
  // Data is shown whenever there is some, even beside an error; the waiting text needs both to be
  // missing, or it would stand under the notice of a failed load.
  const { data, error } = timeline;
  return (
    <DialogFrame
      title={
        <span className={styles.title}>
          Visão 360 do contato
          {data?.contact && (
            <Chip size="small" color="primary" label={`${data.contact.name} · ${data.contact.number}`} />
          )}
        </span>
      }
      subtitle="Histórico real de atendimentos, mensagens, notas e equipamentos."
      maxWidth="md"
      closeText="Fechar"
      onClose={onClose}
    >
      <DialogContent dividers className={styles.content}>
        <LoadNotice of={timeline} />
        {data ? <Timeline {...data} /> : !error && "Carregando histórico..."}
      </DialogContent>
    </DialogFrame>
  );
}
