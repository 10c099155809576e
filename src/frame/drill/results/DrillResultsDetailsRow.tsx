import ButtonBase from "@mui/material/ButtonBase";
import Collapse from "@mui/material/Collapse";
import "./DrillResultsDetailsRow.css";

interface DrillResultsDetailsRowProps {
  text: string;
  data: string;
  emphasis: boolean;
  explanation: string;
  explanationShown: boolean;
  onClick: () => void;
}

export function DrillResultsDetailsRow(props: DrillResultsDetailsRowProps) {
  const { text, data, emphasis, explanation, explanationShown, onClick } = props;
  return (
    <div className="DrillResultsDetailsRow">
      <ButtonBase className="DrillResultsSection__Row" aria-expanded={explanationShown} onClick={onClick}>
        {text} <span className={emphasis ? "DrillResultsEmphasis" : undefined}>{data}</span>
      </ButtonBase>
      <Collapse in={explanationShown}>
        <p>{explanation}</p>
      </Collapse>
    </div>
  );
}
