/*
 * Holds its children back until the user's record has been asked for anew, then shows them to
 * those whose role allows it. The answer serves only to tell that the read is over and whether it
 * worked; the role is judged from the session's user. Others see a refusal, a retry or a waiting
 * panel under the given title.
 */
import LockIcon from "@mui/icons-material/LockOutlined";
import type { ReactNode } from "react";
import { useLoad } from "../../core/data/useLoad";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { MainHeader } from "../../core/kit/page/MainHeader";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { useLineBack } from "../../core/realtime/useLineBack";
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
  // A failure is told already.
  const {
    loading,
    data: read,
    reload,
  } = useLoad("access", async () => (await getCurrentUserInfo({ lately: true })) !== undefined, {
    reread: false,
  });
  useLineBack(() => reload("background"), read === false);
  const mayEnter = isPlatformOwner(user) || user.super || isPlatformMasterCompany(user);
  // Undefined means that the first read isn't over. The children come without a frame, because the
  // pages bring their own MainContainer.
  if (read !== undefined && mayEnter) return children;
  const state = () => {
    // A read of true can get here only if the role was refused.
    if (read) {
      return (
        <StatePanel title="Sem permissao" Icon={LockIcon}>
          {refusal}
        </StatePanel>
      );
    }
    // During a retry the waiting panel replaces the failure.
    if (read === false && !loading) return <LoadFailure onRetry={reload} />;
    return (
      <StatePanel title="Carregando permissao">Aguarde enquanto validamos seu acesso ao modulo.</StatePanel>
    );
  };
  return (
    <MainContainer>
      <MainHeader title={title} />
      {state()}
    </MainContainer>
  );
}
