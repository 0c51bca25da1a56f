/*
 * Turns a deal's origin type into a badge and its `meta` into short texts, shown side by side. The
 * checks on `meta` look at separate fields, so one deal can gather several texts, for instance a
 * collection and a campaign.
 */
import { formatBrl } from "../../core/format/numbers";
import { StatusBadge } from "../../core/kit/show/StatusBadge";
import styles from "./crm.module.css";
import { type CrmDeal, dealOriginBadges } from "./crmDeal";

/**
 * Drops empty parts before joining, so no separator is left dangling.
 */
const joined = (...parts: (string | false | null | undefined)[]) => parts.filter(Boolean).join(" · ");

function originTexts({ meta }: CrmDeal): string[] {
  const texts: string[] = [];
  // For 12 days, contract 7 and titles "3" the amount is followed by "12 dias · contrato 7 · 3
  // títulos". With one title, or none given, the last part is false and falls away.
  if (meta?.kind === "collection") {
    texts.push(
      joined(
        formatBrl(meta.amount),
        `${meta.daysOverdue ?? 0} dias`,
        `contrato ${meta.contractId ?? "—"}`,
        Number(meta.titles) > 1 && `${meta.titles} títulos`,
      ),
    );
  }
  if (meta?.kind === "service_order") {
    texts.push(joined(`OS #${meta.osNumber ?? "—"}`, meta.reason, meta.technician));
  }
  if (meta?.leadFrom === "campaign") texts.push(`Veio da campanha "${meta.campaignName ?? ""}"`);
  if (meta?.leadFrom === "webchat") texts.push(`Veio do ${meta.origin || "site"}`);
  if (meta?.migratedFrom === "kanban") {
    texts.push(`Veio do antigo Kanban de atendimentos${meta.tagName ? ` (coluna ${meta.tagName})` : ""}`);
  }
  return texts;
}

/** How a deal came about, when nobody entered it by hand. */
export function CrmDealOriginLine({ deal }: { deal: CrmDeal }) {
  const badge = dealOriginBadges[deal.originType ?? ""];
  const texts = originTexts(deal);
  // Returns nothing at all, so that no empty line takes up room in a card or table cell.
  if (!badge && texts.length === 0) return null;
  return (
    <span className={styles.origin}>
      {badge && <StatusBadge tone={badge.tone}>{badge.text}</StatusBadge>}
      {texts.map((text) => (
        <span key={text}>{text}</span>
      ))}
    </span>
  );
}
