import Button from "@mui/material/Button";
import TextField from "@mui/material/TextField";
import { useRef, useState } from "react";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { PageHeader } from "../../core/kit/page/PageHeader";
import { StaleNotice } from "../../core/kit/show/StaleNotice";
import { toast } from "../../core/notify/toast";
import { PageWaiting } from "../PageWaiting";
import styles from "../platform.module.css";
import { Benchmark, Headroom, ServerCards, UsageTable } from "./CapacityCards";
import {
  type CapacityProfile,
  capacityProfileFields,
  readCapacity,
  readDockerStorage,
  runBenchmark,
  standardAlerts,
} from "./capacity";
import own from "./capacity.module.css";
import { DockerStoragePanel } from "./DockerStoragePanel";

/** What the server has left, who uses it, and how many more customers fit. */
export default function PlatformCapacityPage() {
  /** What somebody typed, over what the first estimate was made with. */
  const [typed, setTyped] = useState<CapacityProfile>({});
  const [first, setFirst] = useState<CapacityProfile>();
  const profile = { ...first, ...typed };
  const measuring = useRef(false);
  const { data, error, loading, reload, setData } = useLoad("capacity", (signal) => {
    const refresh = measuring.current;
    measuring.current = false;
    return readCapacity(profile, refresh, signal);
  });
  if (data && !first) setFirst(data.capacity.profile);
  const storage = useLoad("docker", readDockerStorage);
  const { saving: testing, run } = useSave();

  const measure = () => {
    measuring.current = true;
    reload();
  };
  const test = () =>
    run(async () => {
      const answer = await runBenchmark();
      if (answer?.running) toast.info("Já existe um teste em andamento.");
      // Another estimate may have been made meanwhile, and stays.
      const { benchmark = null } = await readCapacity(profile, false);
      setData((held) => held && { ...held, benchmark });
      if (answer?.running) return;
      if (benchmark && !benchmark.ok) toast.error(`O teste de desempenho falhou: ${benchmark.error}`);
      else toast.success("Teste de desempenho concluído.");
    });

  return (
    <MainContainer>
      <PageHeader
        title="Capacidade e uso"
        description="Uso de memória, CPU e disco do servidor, consumo por provedor e quantos clientes ainda cabem."
        right={
          <div className={styles.line}>
            <ButtonWithSpinner variant="outlined" loading={loading} onClick={measure}>
              Recalcular uso de disco
            </ButtonWithSpinner>
            <ButtonWithSpinner variant="contained" loading={testing} onClick={() => void test()}>
              Executar teste de desempenho
            </ButtonWithSpinner>
          </div>
        }
      />
      {!data ? (
        <PageWaiting error={error} loading={loading} onRetry={reload} />
      ) : (
        <div className={styles.content}>
          <StaleNotice
            list={{ data, error, reload }}
            text="Os números não puderam ser lidos de novo. Eles mostram como estava antes."
          />
          <ServerCards report={data} alerts={storage.data?.alerts ?? standardAlerts} />
          <p className={styles.quiet}>{data.server.sharedHostNote}</p>
          <div className={own.panels}>
            <Headroom capacity={data.capacity} />
            <section className={styles.box}>
              <h2>Perfil do cliente "completo"</h2>
              <div className={own.profile}>
                {capacityProfileFields.map(({ key, label }) => (
                  <TextField
                    key={key}
                    id={`capacidade-${key}`}
                    size="small"
                    type="number"
                    label={label}
                    value={profile[key] ?? ""}
                    onChange={({ target }) => setTyped({ ...typed, [key]: target.value })}
                  />
                ))}
              </div>
              <div>
                <Button variant="outlined" disabled={loading} onClick={reload}>
                  Recalcular estimativa
                </Button>
              </div>
              <h2>Teste de desempenho</h2>
              <Benchmark result={data.benchmark} />
            </section>
          </div>
          <UsageTable companies={data.companies} />
          <DockerStoragePanel storage={storage.data} onChanged={storage.reload} />
        </div>
      )}
    </MainContainer>
  );
}
