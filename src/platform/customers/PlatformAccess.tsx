import LockIcon from "@mui/icons-material/LockOutlined";
import type { ReactNode } from "react";
import { useLoad } from "../../core/data/useLoad";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { MainHeader } from "../../core/kit/page/MainHeader";
import { useSession } from "../../core/session/AuthContext";
import { isPlatformMasterCompany, isPlatformOwner } from "../../core/session/roles";
import { StatePanel } from "./StatePanel";

interface Props {
  title: string;
  refusal: string;
  children: ReactNode;
}

/** Lets in whoever looks after the platform's customers, by the user's newest record. */
export function PlatformAccess({ title, refusal, children }: Props) {
  const { user, getCurrentUserInfo } = useSession();
  const { loading, data } = useLoad("access", async () => {
    await getCurrentUserInfo();
    return true;
  });
  if (!loading && (isPlatformOwner(user) || user.super || isPlatformMasterCompany(user))) return children;
  return (
    <MainContainer>
      <MainHeader title={title} />
      {loading && !data ? (
        <StatePanel title="Carregando permissao">Aguarde enquanto validamos seu acesso ao modulo.</StatePanel>
      ) : (
        <StatePanel title="Sem permissao" Icon={LockIcon}>
          {refusal}
        </StatePanel>
      )}
    </MainContainer>
  );
}
