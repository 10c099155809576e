import { AppConfig } from "../../core/AppConfig";
import { AppId } from "../../core/AppId";
import { DrillMode } from "../../core/DrillMode";
import { displaySimpleSnack } from "../../core/snacks";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { getTexts } from "../../core/texts/getTexts";
import type { TextKey } from "../../core/texts/TextKey";
import { clamp } from "../../core/utils/numbers";
import type { DrillProps } from "../DrillProps";
import { getUniqueDrillNumber } from "../getDrill";
import type { DrillConfig } from "../rhythm/DrillConfig";

const app = AppId.KIV;

/** Keeps a run's configuration at the tempo that the user has chosen for the drill. */
export class DrillTempo {
  /** The drill's own. */
  readonly defaultTempo: number;
  private readonly drillKey: string;

  constructor(
    private readonly config: DrillConfig,
    props: DrillProps,
  ) {
    this.defaultTempo = config.tempo;
    this.drillKey = getDrillKey(props, config.tempo);
    const override = getAppDataStore(app).getState().overriddenTempos[this.drillKey] ?? 0;
    const { min, max } = AppConfig[app].tempo;
    if (override > 0) config.tempo = clamp(override, min, max);
  }

  /** Reminds the user that the drill is not played at its own tempo. */
  announce(): void {
    if (this.config.tempo !== this.defaultTempo) this.say("custom_tempo_set");
  }

  /** For the staves that are made from now on. `isForNextQuestion`: the one that is open keeps its tempo. */
  change(tempo: number, isForNextQuestion: boolean): void {
    const { drillKey } = this;
    const isReset = tempo === this.defaultTempo;
    getAppDataStore(app).dispatch(
      isReset
        ? { type: "ClearOverriddenTempo", payload: { drillKey } }
        : { type: "SetOverriddenTempo", payload: { drillKey, tempo } },
    );
    if (tempo === this.config.tempo) return;
    this.config.tempo = tempo;
    if (isForNextQuestion) this.say("tempo_changed_on_next_question");
    else this.say(isReset ? "tempo_reset" : "custom_tempo_set");
  }

  private say(key: TextKey<"drill">): void {
    displaySimpleSnack(getTexts(app).formatString(key, "drill", { tempo: this.config.tempo }));
  }
}

/** The key under which the choice is stored. */
function getDrillKey(props: DrillProps, ownTempo: number): string {
  // A custom drill can be given another tempo of its own. That one counts again, whatever was chosen in place of the old.
  if (props.type === DrillMode.CustomProgramDrill) return `${props.customProgramDrill.uid} ${ownTempo}`;
  if (props.type === DrillMode.QuickCustomDrill) return `${props.quickCustomDrillUid} ${ownTempo}`;
  return String(getUniqueDrillNumber(props));
}
