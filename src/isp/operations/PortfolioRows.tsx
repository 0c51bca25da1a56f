import type { ReactNode } from "react";
import { EmptyState } from "../../core/kit/show/EmptyState";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { SkeletonRows } from "../../core/kit/show/SkeletonRows";
import type { PortfolioPages } from "./useOpsPortfolio";

interface Props {
  list: PortfolioPages;
  /** Said when the present filters find nothing. */
  empty: { title: string; text: string };
  children: ReactNode;
}

/** The rows of a page, or what there is to say in their place. */
export function PortfolioRows({ list, empty, children }: Props) {
  const { answer, former, loading, error, total, reload } = list;
  if (total > 0) return children;
  if (answer && !former) return <EmptyState {...empty} />;
  return loading || error === undefined ? <SkeletonRows /> : <LoadFailure onRetry={reload} />;
}
