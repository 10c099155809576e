import { AppId } from "../../core/AppId";
import { SliderOption } from "../../frame/options/SliderOption";
import { useTexts } from "../../frame/useTexts";

interface VolumeRowProps {
  /** "Volume:" when absent. */
  title?: string;
  /** From 0 to 1. */
  volume: number;
  /** While the thumb moves. */
  onChange: (volume: number) => void;
  /** When it is let go: the time to store the volume. */
  onChangeCommitted: () => void;
}

export function VolumeRow({ title, volume, onChange, onChangeCommitted }: VolumeRowProps) {
  const { getString } = useTexts(AppId.KIV);
  return (
    <SliderOption
      title={title ?? getString("free_practice_options_volume", "free_practice")}
      value={volume}
      min={0}
      max={1}
      step={0.001}
      keyStep={0.05}
      onChange={onChange}
      onChangeCommitted={onChangeCommitted}
    />
  );
}
