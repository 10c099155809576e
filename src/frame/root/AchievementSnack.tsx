import { SnackbarContent, type CustomContentProps } from "notistack";
import type { Ref } from "react";
import type { AppId } from "../../core/AppId";
import "./AchievementSnack.css";
import { useTexts } from "../useTexts";

/** A type and no interface: the snack queue takes nothing else for what a kind of snack needs. */
type Achievement = { app: AppId; title: string; url: string };

declare module "notistack" {
  interface VariantOverrides {
    achievement: Achievement;
  }
}

type AchievementSnackProps = CustomContentProps & Achievement & { ref?: Ref<HTMLDivElement> };

export function AchievementSnack({ app, title, url, ref }: AchievementSnackProps) {
  const { getString } = useTexts();
  return (
    <SnackbarContent ref={ref} className="AchievementSnack" role="status">
      <img src={url} alt="" width="48" height="48" />
      <div>
        <div className="AchievementSnack__Message">{getString("achievement_unlocked", "achievements", app)}</div>
        <div className="AchievementSnack__Title">{title}</div>
      </div>
    </SnackbarContent>
  );
}
