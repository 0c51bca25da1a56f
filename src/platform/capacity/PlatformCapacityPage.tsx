/*
 * Shows the server's resources, the use per company and the estimate of further customers, all
 * from one capacity report. Two buttons reload that report in different ways: the one in the
 * header sets a flag first, so the disks are measured anew, while the profile form only sends the
 * typed numbers along. The performance test runs as a request of its own, after which just its
 * result is put into the report already on screen. The Docker figures load separately, and the
 * server cards fall back to standard bounds until they bring some.
 */
import TextField from "@mui/material/TextField";
import { useRef, useState } from "react";
import { asList } from "../../core/data/records";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { PageHeader } from "../../core/kit/page/PageHeader";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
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
  // Undefined until the first report arrives, and never replaced afterwards, so later estimates
  // don't move the numbers under the typed ones.
  const [first, setFirst] = useState<CapacityProfile>();
  // The order matters: a typed field wins over the first one. A field that was emptied holds ""
  // here and stays empty, as the spread doesn't fall back to the first value.
  const profile = { ...first, ...typed };
  // A ref and not state, because the loader must see the new value at once when the reload follows
  // in the same click, and changing it needs no render.
  const measuring = useRef(false);
  const capacity = useLoad(
    "capacity",
    (signal) => {
      // The flag is taken and cleared before the request starts, so it counts for one reading.
      // Left set, the next submit of the profile form would measure the disks again too.
      const refresh = measuring.current;
      measuring.current = false;
      return readCapacity(profile, refresh, signal);
    },
    // What is typed counts once somebody asks for the estimate.
    { reread: false },
  );
  const { data, loading, reload, setData } = capacity;
  // Sets state while rendering, which React allows only if the condition ends. It does, because
  // even a report without a profile stores {}, which is truthy, so this runs once.
  if (data && !first) setFirst(data.capacity?.profile ?? {});
  const storage = useLoad("docker", readDockerStorage);
  const { saving: testing, run } = useSave();

  const measure = () => {
    // Must come before the reload, since the loader looks at the flag when it starts.
    measuring.current = true;
    reload();
  };
  /** What the latest test found. The test itself is done, also when this fails. */
  const readResult = (another: boolean) =>
    run(
      async () => {
        // Another estimate may have been made meanwhile, and stays.
        const { benchmark = null } = await readCapacity(profile, false);
        // Changes the benchmark alone and leaves the limits and the companies as they are. Without
        // a held report there is nothing to put it into, so that stays as it is.
        setData((held) => held && { ...held, benchmark });
        // With another test in progress, the result just read is an earlier one, so neither
        // success nor failure is announced for it.
        if (another) return;
        if (benchmark && !benchmark.ok) toast.error(`O teste de desempenho falhou: ${benchmark.error}`);
        else toast.success("Teste de desempenho concluído.");
      },
      { action: "result", failureText: () => "O teste terminou, mas o resultado não pôde ser lido." },
    );
  // Works in two steps with a run of their own each: start the test and wait for it, then read
  // what it found. Keeping them apart gives a failed reading its own message instead of making the
  // test look failed.
  const test = async () => {
    let another = false;
    const work = async () => {
      // The answer says `running` when a test was already in progress. The variable lives outside
      // `work` because `run` only tells whether the work succeeded.
      another = Boolean((await runBenchmark())?.running);
    };
    // A test request that failed ends here, so no result is read for it.
    if (!(await run(work, { action: "test" }))) return;
    if (another) toast.info("Já existe um teste em andamento.");
    await readResult(another);
  };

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
        <PageWaiting of={capacity} />
      ) : (
        <div className={styles.content}>
          <StaleNotice
            of={capacity}
            text="Os números não puderam ser lidos de novo. Eles mostram como estava antes."
          />
          <RowBoundary record={data}>
            <ServerCards report={data} alerts={storage.data?.alerts ?? standardAlerts} />
          </RowBoundary>
          <div className={own.panels}>
            <RowBoundary record={data}>
              <Headroom capacity={data.capacity} />
            </RowBoundary>
            <section className={styles.box}>
              <h2>Perfil do cliente "completo"</h2>
              <form
                role="search"
                noValidate
                className={styles.form}
                onSubmit={(event) => {
                  // Without this the browser would submit the form itself and load the page anew,
                  // losing what was typed.
                  event.preventDefault();
                  reload();
                }}
              >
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
                  <ButtonWithSpinner type="submit" variant="outlined" loading={loading}>
                    Recalcular estimativa
                  </ButtonWithSpinner>
                </div>
              </form>
              <h2>Teste de desempenho</h2>
              <RowBoundary record={data}>
                <Benchmark result={data.benchmark} />
              </RowBoundary>
            </section>
          </div>
          <UsageTable companies={asList(data.companies)} />
          <DockerStoragePanel storage={storage} />
        </div>
      )}
    </MainContainer>
  );
}
