/*
 * Lists the help contents in a table, one row each, with a button that hands the row's content to
 * the caller for editing. Cells fill gaps with a fallback text, so that a content with missing
 * fields still gives a readable row.
 */
import Edit from "@mui/icons-material/Edit";
import Chip from "@mui/material/Chip";
import IconButton from "@mui/material/IconButton";
import type { Loaded } from "../../core/data/useLoad";
import { wholeList } from "../../core/data/wholeList";
import { AdminTable } from "../../core/kit/table/AdminTable";
import { type Help, helpCategoryOf } from "./help";

interface Props {
  helps: Loaded<Help[]>;
  /**
   * Gets the content as the list holds it, which may be out of date; the manager takes just its id
   * and reads the record again.
   */
  onChoose: (help: Help) => void;
}

export function HelpsTable({ helps, onChoose }: Props) {
  return (
    <AdminTable
      list={wholeList(helps)}
      label="Conteúdos da Central de Ajuda"
      columns={[
        {
          key: "edit",
          label: "#",
          tight: true,
          cell: (help) => (
            <IconButton
              size="small"
              aria-label={`editar ${help.title}`}
              title="editar"
              onClick={() => onChoose(help)}
            >
              <Edit fontSize="small" />
            </IconButton>
          ),
        },
        { key: "title", label: "Titulo", align: "left", cell: ({ title }) => title || "-" },
        { key: "category", label: "Categoria", wideOnly: true, cell: helpCategoryOf },
        { key: "type", label: "Tipo", wideOnly: true, cell: ({ type }) => type || "article" },
        {
          key: "scope",
          label: "Escopo",
          wideOnly: true,
          // Company 7 reads "Empresa 7"; a null or missing id means that the content is for every
          // company.
          cell: ({ companyId }) => (companyId ? `Empresa ${companyId}` : "Global"),
        },
        {
          key: "status",
          label: "Status",
          cell: ({ isActive }) => (
            <Chip
              size="small"
              color={isActive ? "primary" : "default"}
              label={isActive ? "Publicado" : "Rascunho"}
            />
          ),
        },
        {
          key: "summary",
          label: "Resumo",
          align: "left",
          wideOnly: true,
          // An empty description counts as missing, so the article's own text takes its place, and
          // a dash when both are empty.
          cell: ({ description, content }) => description || content || "-",
        },
      ]}
    />
  );
}
