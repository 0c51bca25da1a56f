/*
 * Shows the message fields of a campaign in numbered tabs, one panel for each entry of
 * messageNumbers. The tab that is open is local state, while the texts live in the form that owns
 * the control, so this part neither loads nor saves anything. With confirmation on, a panel holds
 * a second field beside the first, bound to the confirmation text of the same number.
 */
import { useState } from "react";
import type { Control } from "react-hook-form";
import { t } from "../../core/i18n/t";
import { FormText } from "../../core/kit/form/FormText";
import { TabBar } from "../../core/kit/page/TabBar";
import { TabPanel } from "../../core/kit/page/TabPanel";
import styles from "./CampaignMessages.module.css";
import { type CampaignValues, type MessageNumber, messageNumbers } from "./classicCampaign";

interface Props {
  control: Control<CampaignValues>;
  disabled: boolean;
  /** Each message has a second one, which asks to confirm. */
  confirmation: boolean;
}

type Key = `${MessageNumber}`;

const group = "campaign-messages";
/**
 * Tab keys are strings, so message 3 has the key "3", and the panels below build their name in the
 * same way. Both sides must match, or a tab would open no panel.
 */
const tabs = messageNumbers.map((number) => ({ key: `${number}` as Key, label: `Msg. ${number}` }));

/** Up to five messages, which are sent in turn. */
export function CampaignMessages({ control, disabled, confirmation }: Props) {
  const [tab, setTab] = useState<Key>("1");
  // Shared by both fields of a panel, so that a message and its confirmation lock together and
  // look alike.
  const area = {
    control,
    disabled,
    multiline: true,
    rows: 5,
    placeholder: t("campaigns.dialog.form.messagePlaceholder"),
  };
  return (
    <div>
      <TabBar
        tabs={tabs}
        value={tab}
        onChange={setTab}
        group={group}
        className={styles.tabs}
        aria-label="Mensagens"
      />
      {messageNumbers.map((number) => (
        <TabPanel key={number} value={tab} name={`${number}`} group={group}>
          <div className={confirmation ? styles.pair : styles.one}>
            <FormText
              {...area}
              name={`message${number}`}
              label={t(`campaigns.dialog.form.message${number}`)}
              helperText="Utilize variáveis como {nome}, {numero}, {email} ou defina variáveis personalziadas."
            />
            {confirmation && (
              <FormText
                {...area}
                name={`confirmationMessage${number}`}
                label={t(`campaigns.dialog.form.confirmationMessage${number}`)}
              />
            )}
          </div>
        </TabPanel>
      ))}
    </div>
  );
}
