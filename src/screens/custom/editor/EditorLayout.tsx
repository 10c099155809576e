import type { ReactNode } from "react";
import { useStore } from "zustand";
import type { AppId } from "../../../core/AppId";
import { TransientStore } from "../../../core/stores/TransientStore";
import type { CustomProgram } from "../../../drills/custom/CustomProgram";
import { ContentLayout } from "../../../frame/ContentLayout";
import { ContentLayoutTheme } from "../../../frame/ContentLayoutTheme";
import { useTexts } from "../../../frame/useTexts";
import { getEditorColors } from "./getEditorColors";

interface EditorLayoutProps {
  app: AppId;
  customProgram?: CustomProgram;
  children?: ReactNode;
}

/** The page around the editor, which already stands while its drill is being read. */
export function EditorLayout({ app, customProgram, children }: EditorLayoutProps) {
  const theme = useStore(TransientStore, (state) => state.theme);
  const title = useTexts(app).getString("title_customdrill", "titles");
  const color = getEditorColors(app, theme, customProgram).actionBarColor;
  return (
    <ContentLayout
      app={app}
      contentBackground={ContentLayoutTheme.NoCard}
      flexibleHeaderProps={{ app, title, color, theme, collapsed: true, refreshIcon: null }}
    >
      {children}
    </ContentLayout>
  );
}
