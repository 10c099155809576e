import { AppConfig } from "../../../core/AppConfig";
import { AppId } from "../../../core/AppId";
import { KeyModifier } from "../../../core/KeyboardShortcut";
import type { ThemeMode } from "../../../core/theme/ThemeMode";
import { useTexts } from "../../../frame/useTexts";
import { Wheel } from "../../../frame/wheel/Wheel";
import type { WheelButtonItem } from "../../../frame/wheel/WheelButtonItem";
import { Chord } from "../../../music/pitch/Chord";
import { getChordMarkup } from "../../../music/pitch/chordMarkup";
import { MusicItemNames } from "../../../music/pitch/MusicItemNames";
import { InversionKeys, listInversionButtons } from "./InversionKeys";
import { PlaceKeys } from "./PlaceKeys";

interface ChordWheelProps {
  chords: readonly Chord[];
  /** The highest one; 0 when the position is not asked. */
  inversions: number;
  onChordClick: (chord: Chord) => void;
  onInversionClick: (inversion: number) => void;
  tint: string;
  theme: ThemeMode;
}

const { maximumChordsOnBigWheel, maximumChordsOnSmallWheel } = AppConfig[AppId.ZAV];

/** The answers of the drills on several chords. The small wheel has the positions or, where none are asked, more chords. */
export function ChordWheel({ chords, inversions, onChordClick, onInversionClick, tint, theme }: ChordWheelProps) {
  // The names of the chords may still be on their way.
  useTexts();
  const withInversions = inversions > 0;
  const chordButtons = chords.map(createButton);
  const numberOnBigWheel = withInversions ? chords.length : getNumberOnBigWheel(chords.length);
  return (
    <>
      <Wheel
        mainWheelButtons={chordButtons.slice(0, numberOnBigWheel)}
        smallWheelButtons={withInversions ? listInversionButtons(inversions) : chordButtons.slice(numberOnBigWheel)}
        onClickHandler={(id, isSmallWheel) => {
          if (isSmallWheel && withInversions) onInversionClick(id);
          else onChordClick(new Chord(id));
        }}
        tint={tint}
        theme={theme}
      />
      <PlaceKeys count={chords.length} onPress={(place) => onChordClick(new Chord(chords[place]!.getType()))} />
      {withInversions && (
        <InversionKeys inversions={inversions} modifiers={[KeyModifier.Ctrl]} onInversionClick={onInversionClick} />
      )}
    </>
  );
}

/** When there are too many for one wheel, both are filled alike. */
function getNumberOnBigWheel(count: number): number {
  if (count <= maximumChordsOnBigWheel) return count;
  return Math.ceil((count * maximumChordsOnBigWheel) / (maximumChordsOnBigWheel + maximumChordsOnSmallWheel));
}

function createButton(chord: Chord): WheelButtonItem<number> {
  const type = chord.getType();
  return {
    id: type,
    label: getChordMarkup(type),
    fullName: MusicItemNames.getChordName(type),
    textSize: getTextSize(chord),
  };
}

/** Long symbols have to fit into their buttons. Three raised characters take the room of two others. */
function getTextSize(chord: Chord): WheelButtonItem["textSize"] {
  const [base = "", raised = ""] = chord.getName("{", "}", true).split(/[{}]/);
  const length = base.length + (raised.length * 2) / 3;
  if (length > 4.5) return "smaller";
  return length > 3.5 ? "small" : "normal";
}
