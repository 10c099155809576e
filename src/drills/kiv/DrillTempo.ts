import { AppConfig } from "../../core/AppConfig";
import { AppId } from "../../core/AppId";
import { displaySimpleSnack } from "../../core/snacks";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { getTexts } from "../../core/texts/getTexts";
import type { TextKey } from "../../core/texts/TextKey";
import { clamp } from "../../core/utils/numbers";
import type { DrillConfig } from "../rhythm/DrillConfig";

const app = AppId.KIV;

/** Keeps a run's configuration at the tempo that the user has chosen for the drill. Custom drills share one choice. */
export class DrillTempo {
  /** The drill's own. */
  readonly defaultTempo: number;

  constructor(
    private readonly config: DrillConfig,
    private readonly uniqueDrillNumber: number,
  ) {
    this.defaultTempo = config.tempo;
    const override = getAppDataStore(app).getState().overriddenTempos[uniqueDrillNumber] ?? 0;
    const { min, max } = AppConfig[app].tempo;
    if (override > 0) config.tempo = clamp(override, min, max);
  }

  /** Reminds the user that the drill is not played at its own tempo. */
  announce(): void {
    if (this.config.tempo !== this.defaultTempo) this.say("custom_tempo_set");
  }

  /** For the staves that are made from now on. `isForNextQuestion`: the one that is open keeps its tempo. */
  change(tempo: number, isForNextQuestion: boolean): void {
    const { uniqueDrillNumber } = this;
    const isReset = tempo === this.defaultTempo;
    getAppDataStore(app).dispatch(
      isReset
        ? { type: "ClearOverriddenTempo", payload: { uniqueDrillNumber } }
        : { type: "SetOverriddenTempo", payload: { uniqueDrillNumber, tempo } },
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
