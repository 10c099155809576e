import type { ReactNode } from "react";
import { useStore } from "zustand";
import type { AppId } from "../../core/AppId";
import { getImageUrl } from "../../core/appPaths";
import { TransientStore } from "../../core/stores/TransientStore";
import { getAppThemedColor } from "../../core/theme/appColors";
import { ContentLayout } from "../../frame/ContentLayout";
import { ContentLayoutTheme } from "../../frame/ContentLayoutTheme";
import "./CustomTrainingBackdrop.css";

/** A screen that shows one `FullScreenDialog` block in the middle of the picture of custom training. */
export function CustomTrainingBackdrop({ app, title, children }: { app: AppId; title: string; children: ReactNode }) {
  const theme = useStore(TransientStore, (state) => state.theme);
  const header = {
    app,
    title,
    color: getAppThemedColor(app, theme, "ActionBarDefault"),
    collapsed: true,
    theme,
    fullPageBackgroundImage: getImageUrl("custom_training_background.jpg"),
  };
  return (
    <ContentLayout app={app} contentBackground={ContentLayoutTheme.Transparent} flexibleHeaderProps={header}>
      <div className="CustomTrainingBackdrop">{children}</div>
    </ContentLayout>
  );
}
