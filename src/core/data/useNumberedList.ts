import { useState } from "react";
import type { Reload } from "./reload";
import { type Loaded, useLoad } from "./useLoad";

export interface PageWanted {
  /** Counted from 1. */
  page: number;
  pageSize: number;
}

interface Counted {
  /** How many there are on all pages together. */
  total: number;
  /** Where the back end decides it. */
  pageSize?: number;
}

export interface NumberedPages extends PageWanted {
  total: number;
  pages: number;
  setPage: (page: number) => void;
  setPageSize: (size: number) => void;
}

export interface NumberedList<Answer> extends NumberedPages {
  /** The last answer; it stays until the next one is there. */
  answer: Answer | undefined;
  /** It answers other filters than the present ones: it may be read, but not used. */
  former: boolean;
  loading: boolean;
  error: unknown;
  reload: Reload;
  /** Shows at once what was saved, also when the reading after it fails. As `setData` of `useLoad`. */
  setAnswer: Loaded<Answer>["setData"];
}

/**
 * A list with numbered pages. Another `key`, which stands for the filters, begins with the first page; a null key
 * loads nothing. When the page that is asked for no longer exists, the last one that does is shown.
 */
export function useNumberedList<Answer extends Counted>(
  key: string | null,
  load: (wanted: PageWanted, signal: AbortSignal) => Promise<Answer>,
  firstSize = 20,
): NumberedList<Answer> {
  const [wanted, setWanted] = useState({ key, page: 1, pageSize: firstSize });
  const [shown, setShown] = useState<{ key: string | null; page: number; answer: Answer }>();
  const answer = shown?.answer;
  // Said at once, so that filters which come back later don't bring their former page along.
  if (wanted.key !== key) setWanted({ ...wanted, key, page: 1 });
  const { page, pageSize } = wanted.key === key ? wanted : { ...wanted, page: 1 };
  const { data, setData, ...request } = useLoad(
    key === null ? null : `${key} ${page} ${pageSize}`,
    (signal) => load({ page, pageSize }, signal),
  );

  const pagesOf = (counted: Counted | undefined) =>
    Math.max(1, Math.ceil((counted?.total ?? 0) / (counted?.pageSize ?? pageSize)));
  const isBeyond = data !== undefined && page > pagesOf(data);
  if (isBeyond) setWanted({ key, page: pagesOf(data), pageSize });
  else if (data !== undefined && data !== answer) setShown({ key, page, answer: data });

  const failed = request.error !== undefined && !request.loading;

  return {
    answer,
    former: shown !== undefined && shown.key !== key,
    // A page that could not be read leaves the former one on the screen, from where it can be asked for again.
    page: failed && shown?.key === key ? shown.page : page,
    pageSize: answer?.pageSize ?? pageSize,
    total: answer?.total ?? 0,
    pages: pagesOf(answer),
    loading: request.loading || isBeyond,
    error: request.error,
    reload: request.reload,
    setAnswer: (change) => {
      setData(change);
      setShown((held) => {
        const changed = held && change(held.answer);
        return changed && { ...held, answer: changed };
      });
    },
    setPage: (next) => {
      if (failed && next === page) request.reload();
      else setWanted({ key, page: next, pageSize });
    },
    setPageSize: (size) => setWanted({ key, page: 1, pageSize: size }),
  };
}
