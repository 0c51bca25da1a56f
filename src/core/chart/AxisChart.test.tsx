// @vitest-environment jsdom
import { expect, test, vi } from "vitest";
import { renderElement } from "../testing/renderElement";
import { AxisChart } from "./AxisChart";

// The drawing shows nothing here, so the text that is read below comes from the table and the head
// of the chart.
vi.mock("./AxisPicture", () => ({ AxisPicture: () => null }));

test("the figures can be read, and lead where a click on the chart leads", async () => {
  const onPick = vi.fn();
  const page = await renderElement(
    <AxisChart
      label="Atendimentos"
      height={300}
      points={["Suporte", "Sem fila"]}
      series={[
        { label: "Novos", color: "red", values: [1234, "2" as never] },
        { label: "Nota", color: "blue", values: [4.5, null], format: (value) => value.toFixed(1) },
      ]}
      onPick={onPick}
      canPick={(point) => point === 0}
    />,
  );
  await page.press("Ver como tabela: Atendimentos");
  // A figure that arrives as a string is shown as well, and null becomes a dash. Only the second
  // series brings its own format.
  expect(page.text()).toBe("NovosNotaSuporte1.2344.5Sem fila2—");
  await page.press("Suporte, Nota: 4.5 — ver registros");
  expect(onPick.mock.calls).toEqual([[0, 1]]);
  // canPick refuses the second point, so its figures are plain text without a button.
  await expect(page.press("Sem fila, Novos: 2 — ver registros")).rejects.toThrow("no button");
});
