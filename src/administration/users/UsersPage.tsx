/*
 * Lists users page by page for the current search text, and opens the dialogs that add, edit or
 * restrict them. The list object is the shared centre: record events, presence messages, finished
 * saves and deletions all go through it, so rows change without this component holding its own
 * copy. Which dialog is open lives in two separate states, one for the edit form and one for
 * permissions.
 */
import VpnKeyOutlined from "@mui/icons-material/VpnKeyOutlined";
import Button from "@mui/material/Button";
import { sameId } from "../../core/data/records";
import { useListEvents } from "../../core/data/useListEvents";
import { useOpened } from "../../core/data/useOpened";
import { usePagedList } from "../../core/data/usePagedList";
import { useSave } from "../../core/data/useSave";
import { useSearchText } from "../../core/data/useSearchText";
import { t } from "../../core/i18n/t";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { MainHeader } from "../../core/kit/page/MainHeader";
import { SearchField } from "../../core/kit/page/SearchField";
import { useAsk } from "../../core/kit/page/useAsk";
import { AdminTable } from "../../core/kit/table/AdminTable";
import { RowAction } from "../../core/kit/table/RowAction";
import { RowActions } from "../../core/kit/table/RowActions";
import { toast } from "../../core/notify/toast";
import { useRealtime } from "../../core/realtime/useRealtime";
import { useSession } from "../../core/session/AuthContext";
import { hasPermission } from "../../core/session/roles";
import type { User } from "../../core/session/user";
import { UserModal } from "./UserModal";
import { UserPermissionsDialog } from "./UserPermissionsDialog";
import { UserStatusDot } from "./UserStatusDot";
import { listUsers, removeUser } from "./userService";

/** Where the page is narrow, an address goes on below after its "@", and the columns beside it keep their room. */
function breakableEmail({ email }: User) {
  const [name, host] = (email ?? "").split("@");
  return host ? (
    <>
      {name}@<wbr />
      {host}
    </>
  ) : (
    email
  );
}

/** The company's people: who they are, what they may do, and who is there. */
export default function UsersPage() {
  const [search, setSearch, clearSearch] = useSearchText();
  // An empty object means the form is open for a new user, and one with a userId means it is open
  // for editing. The form therefore takes its open state from the object's presence and not from
  // the id.
  const [dialog, openDialog, closeDialog] = useOpened<{ userId?: number }>();
  // Keeps the whole row, since the permissions dialog needs the name for its title as well as the
  // id. That dialog is mounted only while this is set, so choices left unsaved are gone once it
  // closes.
  const [restricted, restrict, closeRestricted] = useOpened<User>();
  const { user: self } = useSession();
  // Decides whether rows offer the permissions button; editing and deleting don't depend on it
  // here.
  const mayGrant = hasPermission(self, "company.manage_permissions", "platform.manage_companies");
  const ask = useAsk();
  const { run } = useSave();
  // The search text goes in twice: as the list's own argument and, through the closure, into the
  // request. Both must stay the same text, or the rows would not belong to the search shown.
  const list = usePagedList<User>(search, (pageNumber, signal) =>
    listUsers({ searchParam: search, pageNumber }, signal),
  );
  useListEvents(list, "user", { record: "user", id: "userId" });
  // Presence arrives apart from the record itself, so just the online field is replaced, in a copy
  // of the matching row. Other rows keep their identity, and a message about somebody who isn't
  // among the loaded rows alters none of them.
  useRealtime("user-presence", ({ userId, online }: { userId: number; online: boolean }) =>
    list.change((users) => users.map((user) => (sameId(user.id, userId) ? { ...user, online } : user))),
  );

  // The order matters: the question comes first, then the request, and the row is dropped only
  // after run has reported success. A refusal or a failed request leaves the row, the search text
  // and the message untouched. The search is cleared at the very end.
  const remove = async ({ id, name }: User) => {
    const question = `${t("users.confirmationModal.deleteTitle")} ${name}?`;
    if (!(await ask(question, t("users.confirmationModal.deleteMessage")))) return;
    if (!(await run(() => removeUser(id), { record: id, action: "remove" }))) return;
    list.drop(id);
    toast.success(t("users.toasts.deleted"));
    clearSearch();
  };

  return (
    <MainContainer>
      <MainHeader
        title={t("users.title")}
        right={
          <>
            <SearchField value={search} onChange={setSearch} />
            <Button variant="contained" onClick={() => openDialog({})}>
              {t("users.buttons.add")}
            </Button>
          </>
        }
      />
      <AdminTable
        list={list}
        label={t("users.title")}
        searching={search !== ""}
        empty={{
          titulo: "Nenhum usuario cadastrado",
          descricao: "Cadastre os operadores que vao atender pelo VeloraRare.",
        }}
        columns={[
          { key: "id", label: t("users.table.id"), cell: ({ id }) => id, wideOnly: true },
          {
            key: "status",
            label: t("users.table.status"),
            // Reads the online field that the presence messages above keep up to date.
            cell: (user) => <UserStatusDot user={user} />,
          },
          { key: "name", label: t("users.table.name"), cell: ({ name }) => name },
          { key: "email", label: t("users.table.email"), cell: breakableEmail, wideOnly: true },
          { key: "profile", label: t("users.table.profile"), cell: ({ profile }) => profile, wideOnly: true },
          {
            key: "actions",
            label: t("users.table.actions"),
            tight: true,
            // Editing passes on just the id, because the form gets its own loader for the full
            // record. The permissions action passes the row itself.
            cell: (user) => (
              <RowActions
                name={user.name}
                onEdit={() => openDialog({ userId: user.id })}
                onDelete={() => void remove(user)}
              >
                {mayGrant && (
                  <RowAction
                    icon={VpnKeyOutlined}
                    label={`Permissões de ${user.name}`}
                    onClick={() => restrict(user)}
                  />
                )}
              </RowActions>
            ),
          },
        ]}
      />
      {restricted && <UserPermissionsDialog open user={restricted} onClose={closeRestricted} />}
      <UserModal
        onSaved={list.showSaved}
        open={Boolean(dialog)}
        userId={dialog?.userId}
        onClose={closeDialog}
      />
    </MainContainer>
  );
}
