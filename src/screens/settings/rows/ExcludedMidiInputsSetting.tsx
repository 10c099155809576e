/*
 * Shows a clickable row that fetches the connected MIDI inputs, asks which of them to ignore and
 * stores the answer for the app. The spinner covers the fetch and not the dialog. The stored list
 * may also hold inputs that are not connected now, so an answer is merged into it and does not
 * replace it.
 */
import { useState } from "react";
import { includesInput, updateExcludedInputs } from "../../../audio/midi/excludedInputs";
import { MIDIHelper, type MIDIApp } from "../../../audio/midi/MIDIHelper";
import { displaySimpleSnack } from "../../../core/snacks";
import { ClickableOption } from "../../../frame/options/ClickableOption";
import { Spinner } from "../../../frame/Spinner";
import { useTexts } from "../../../frame/useTexts";
import { useExclusionDialog } from "../useExclusionDialog";
import { useSetting } from "../useSetting";

/** Lists the connected MIDI instruments, so that the app can be made deaf to some. */
export function ExcludedMidiInputsSetting({ app }: { app: MIDIApp }) {
  const { getString } = useTexts(app);
  const [isMIDIEnabled] = useSetting(app, "isMIDIEnabled");
  const [excluded, setExcluded] = useSetting(app, "excludedMIDIInputs");
  // Also disables the row, so that a second click cannot start another search while one is
  // running.
  const [isLoading, setIsLoading] = useState(false);
  const askForExclusions = useExclusionDialog(app);
  const summary = getString("pref_excluded_midi_inputs_summary", "settings");

  const chooseInputs = async () => {
    setIsLoading(true);
    const connected = await MIDIHelper.getAvailableInputs();
    // Comes after the list has arrived and before the check for an empty one, so it runs on both
    // paths.
    MIDIHelper.disable();
    setIsLoading(false);
    // With nothing to choose from, a short message takes the place of an empty dialog and the
    // stored exclusions stay as they are.
    if (connected.length === 0) {
      displaySimpleSnack(getString("pref_no_midi_input", "settings"), false);
      return;
    }
    const unwanted = await askForExclusions({
      title: summary,
      items: connected,
      getLabel: ({ manufacturer, name }) => `${manufacturer} ${name}`,
      isExcluded: (input) => includesInput(excluded, input),
    });
    // An empty answer is still an array and therefore truthy, so it is stored: it means that no
    // connected input is excluded. A dialog that is left without an answer changes nothing. With
    // Pedals and Pads excluded, Keys and Pads connected and Keys unwanted, Pedals and Keys remain.
    if (unwanted) setExcluded(updateExcludedInputs(excluded, connected, unwanted));
  };

  return (
    <ClickableOption
      title={getString("pref_excluded_midi_inputs", "settings")}
      description={
        <>
          {summary}
          {isLoading && <Spinner style={{ marginTop: 12, justifyContent: "start" }} />}
        </>
      }
      disabled={!isMIDIEnabled || isLoading}
      onClick={() => void chooseInputs()}
    />
  );
}
