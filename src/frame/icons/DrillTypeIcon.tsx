import type { ReactNode } from "react";
import { KIVDrillType } from "../../core/KIVDrillType";
import type { ReadingSubject } from "../../drills/yosk/readingSubjects";
import { ZAVDrillType } from "../../drills/ZAVDrillType";
import "./DrillTypeIcon.css";
import { EngravedSign, type EngravedSignName } from "./engravedSigns";

/** A type of drill, or in the reading app what is read. */
export type DrillTypeIconId = ZAVDrillType | KIVDrillType | ReadingSubject;

/** From the middle line up, in half staff spaces. */
type Position = number;

const half = 50;
const lines = [-2, -1, 0, 1, 2];

const Staff = () => (
  <path className="DrillTypeIcon__Lines" d={lines.map((line) => `M-400 ${line * 2 * half}H400`).join("")} />
);

/** Something is heard. */
const Sound = () => <path className="DrillTypeIcon__Sound" d="M-352 -92Q-300 0 -352 92M-272 -152Q-184 0 -272 152" />;

/** What the user plays with a hand, at the moments given from left to right. */
const Taps = ({ at }: { at: readonly number[] }) => at.map((x) => <circle key={x} cx={x} cy="250" r="46" />);

const heads = (places: readonly (readonly [x: number, position: Position])[], name: EngravedSignName = "head") =>
  places.map(([x, position]) => <EngravedSign key={`${x} ${position}`} name={name} x={x} y={-position * half} />);

const chord = (x: number, root: Position) => [0, 2, 4].map((third) => [x, root + third] as const);

/** An eighth and two sixteenths under their beams; the second voice hangs from below. */
function Beat({ y = 0, isUpsideDown = false, from = -220 }: { y?: number; isUpsideDown?: boolean; from?: number }) {
  const [first, second, third] = [from, from + 240, from + 400] as const;
  const stem = 54;
  return (
    <g transform={`translate(0 ${y})${isUpsideDown ? " scale(1 -1)" : ""}`}>
      {[first, second, third].map((x) => (
        <g key={x}>
          <EngravedSign name="head" x={x} y={0} />
          <path d={`M${x + stem - 14} -20V-240h14V-20Z`} />
        </g>
      ))}
      <path
        d={`M${first + stem - 14} -240H${third + stem}v46H${first + stem - 14}ZM${second + stem - 14} -170H${third + stem}v46H${second + stem - 14}Z`}
      />
    </g>
  );
}

const clefOn = (name: EngravedSignName, line: number) => (
  <>
    <Staff />
    <EngravedSign name={name} x={0} y={-line * 2 * half} />
  </>
);

/** What is heard stands beside its sound, what is read on a staff, and what the user writes there is still open. */
const drawings: Readonly<Record<DrillTypeIconId, ReactNode>> = {
  [ZAVDrillType.IntervalSpelling]: [<Staff key="staff" />, heads([[-150, -3]]), heads([[150, 2]], "openHead")],
  [ZAVDrillType.IntervalRecognition]: [
    <Sound key="sound" />,
    heads([
      [0, -2],
      [220, 3],
    ]),
  ],
  [ZAVDrillType.IntervalSpellingRecognition]: [
    <Staff key="staff" />,
    heads([
      [-150, -3],
      [150, 2],
    ]),
  ],
  [ZAVDrillType.ChordSpelling]: [
    <Staff key="staff" />,
    heads([[0, -3]]),
    heads(
      [
        [0, -1],
        [0, 1],
      ],
      "openHead",
    ),
  ],
  [ZAVDrillType.ChordRecognition]: [<Sound key="sound" />, heads(chord(110, -2))],
  [ZAVDrillType.ChordSpellingRecognition]: [<Staff key="staff" />, heads(chord(0, -3))],
  [ZAVDrillType.ScaleSpelling]: [
    <Staff key="staff" />,
    heads([[-280, -4]]),
    heads(
      [
        [-140, -3],
        [0, -2],
        [140, -1],
        [280, 0],
      ],
      "openHead",
    ),
  ],
  [ZAVDrillType.ScaleRecognition]: [
    <Sound key="sound" />,
    heads([
      [-100, -3],
      [30, -1],
      [160, 1],
      [290, 3],
    ]),
  ],
  [ZAVDrillType.ScaleSpellingRecognition]: [
    <Staff key="staff" />,
    heads([
      [-280, -4],
      [-140, -3],
      [0, -2],
      [140, -1],
      [280, 0],
    ]),
  ],
  [ZAVDrillType.MelodicDictation]: [
    <Staff key="staff" />,
    heads(
      [
        [-260, -2],
        [-90, 1],
        [90, -1],
        [260, 3],
      ],
      "openHead",
    ),
  ],
  [ZAVDrillType.ChordDegreeRecognition]: [
    <Sound key="sound" />,
    heads(chord(-60, -5)),
    heads(chord(120, -2)),
    heads(chord(300, 1)),
  ],

  [KIVDrillType.RhythmImitation]: [<Sound key="sound" />, <Taps key="taps" at={[-100, 100, 230]} />],
  [KIVDrillType.RhythmReading]: [<Beat key="beat" y={90} />, <Taps key="taps" at={[-220, 20, 180]} />],
  [KIVDrillType.RhythmDictations]: [<Sound key="sound" />, <Beat key="beat" from={-100} y={100} />],
  [KIVDrillType.TwoVoiceRhythmReading]: [<Beat key="up" y={-60} />, <Beat key="down" y={60} isUpsideDown />],
  [KIVDrillType.TwoVoiceRhythmDictations]: [
    <Sound key="sound" />,
    <Beat key="up" y={-60} from={-100} />,
    <Beat key="down" y={60} from={-100} isUpsideDown />,
  ],

  g2: clefOn("clefG", 0),
  f4: clefOn("clefF", 0),
  c1: clefOn("clefC", -2),
  c2: clefOn("clefC", -1),
  c3: clefOn("clefC", 0),
  c4: clefOn("clefC", 1),
  f3: clefOn("clefF", -1),
  key_signatures: (
    <>
      <Staff />
      <EngravedSign name="sharp" x={-150} y={-4 * half} />
      <EngravedSign name="sharp" x={0} y={-half} />
      <EngravedSign name="sharp" x={150} y={-5 * half} />
    </>
  ),
  mixed_clefs: (
    <>
      <Staff />
      <EngravedSign name="clefG" x={-190} y={0} />
      <EngravedSign name="clefF" x={190} y={0} />
    </>
  ),
};

/** Tells at the side of a card what a drill is about, in the colour of the text around it. */
export const DrillTypeIcon = ({ type }: { type: DrillTypeIconId }) => (
  <svg className="DrillTypeIcon" viewBox="-400 -400 800 800" fill="currentColor" aria-hidden="true">
    {drawings[type]}
  </svg>
);
