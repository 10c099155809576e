import { useStore } from "zustand";
import { AppId, allApps } from "../../core/AppId";
import { getImageUrl, getPath } from "../../core/appPaths";
import { productName } from "../../core/build";
import { TransientStore } from "../../core/stores/TransientStore";
import { getAppThemedColor } from "../../core/theme/appColors";
import { Card } from "../../frame/cards/Card";
import { ContentLayout } from "../../frame/ContentLayout";
import { ListOfCards } from "../../frame/cards/ListOfCards";
import { useAppNavigate } from "../../frame/navigation/useAppNavigate";
import { useAppRoute } from "../../frame/navigation/useAppRoute";
import { useTexts } from "../../frame/useTexts";

/** The start of the suite, with its three apps. */
export function Home() {
  useAppRoute();
  const { getString } = useTexts();
  const theme = useStore(TransientStore, (state) => state.theme);
  const navigate = useAppNavigate();
  return (
    <ContentLayout
      flexibleHeaderProps={{
        title: productName,
        color: getAppThemedColor(AppId.ZAV, theme, "ActionBarDefault"),
        collapsed: true,
        theme,
        noBackIcon: true,
      }}
    >
      <ListOfCards>
        {allApps.map((app) => (
          <Card
            key={app}
            title={getString("app_name", "general", app)}
            text={getString("app_description", "web", app)}
            imagePath={getImageUrl("app.jpg", app)}
            largeImage
            width={800}
            onClick={() => navigate(getPath(app))}
          />
        ))}
      </ListOfCards>
    </ContentLayout>
  );
}
