import { useStore } from "zustand";
import type { AppId } from "../../core/AppId";
import { TransientStore } from "../../core/stores/TransientStore";
import { getAppThemedColor } from "../../core/theme/appColors";
import { Card } from "../../frame/cards/Card";
import { ContentLayout } from "../../frame/ContentLayout";
import { ContinueIcon } from "../../frame/icons/ContinueIcon";
import { ListOfCards } from "../../frame/cards/ListOfCards";
import { useAppNavigate } from "../../frame/navigation/useAppNavigate";
import { useAppRoute } from "../../frame/navigation/useAppRoute";
import { useContinuePath } from "../../frame/navigation/useContinuePath";
import { useHomeSections } from "../../frame/navigation/useHomeSections";
import { useTexts } from "../../frame/useTexts";
import { buildAppHomeCard } from "./buildAppHomeCard";

/** The start of an app: the way back to where the user left off, and everything the app offers. */
export function AppHome({ app }: { app: AppId }) {
  useAppRoute();
  const { getString } = useTexts();
  const theme = useStore(TransientStore, (state) => state.theme);
  const navigate = useAppNavigate();
  const sections = useHomeSections(app);
  const continuePath = useContinuePath(app, sections);
  return (
    <ContentLayout
      app={app}
      flexibleHeaderProps={{
        app,
        title: getString("app_name", "general", app),
        color: getAppThemedColor(app, theme, "ActionBarDefault"),
        collapsed: true,
        theme,
      }}
    >
      <ListOfCards>
        {continuePath && (
          <Card
            title={getString("continue_title", "main", app)}
            text={getString("continue_text", "main", app)}
            fullHeightRightIcon={<ContinueIcon app={app} theme={theme} />}
            onClick={() => navigate(continuePath)}
          />
        )}
        {sections.map((section) => buildAppHomeCard(app, section, navigate))}
      </ListOfCards>
    </ContentLayout>
  );
}
