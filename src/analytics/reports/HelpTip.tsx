import HelpOutlined from "@mui/icons-material/HelpOutlineOutlined";
import IconButton from "@mui/material/IconButton";
import Tooltip from "@mui/material/Tooltip";

interface Props {
  name: string;
  text: string;
  className?: string;
}

/**
 * A help icon whose explanation shows under the pointer, on touch, and for the keyboard. A touch on the explanation
 * presses nothing below it.
 */
export function HelpTip({ name, text, className }: Props) {
  return (
    <Tooltip title={text} describeChild disableInteractive={false} enterTouchDelay={0} leaveTouchDelay={8000}>
      <IconButton size="small" aria-label={name} className={className}>
        <HelpOutlined fontSize="inherit" />
      </IconButton>
    </Tooltip>
  );
}
