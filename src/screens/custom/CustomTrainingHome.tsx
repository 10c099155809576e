import { useEffect, useState } from "react";
import { useLocation } from "react-router";
import { useStore } from "zustand";
import { App } from "../../app/App";
import type { AppId } from "../../core/AppId";
import { AppUtils } from "../../core/AppUtils";
import { TransientStore } from "../../core/stores/TransientStore";
import { Card } from "../../frame/cards/Card";
import { ListOfCards } from "../../frame/cards/ListOfCards";
import { ContentLayout } from "../../frame/ContentLayout";
import { AddCardButton } from "../../frame/lists/AddCardButton";
import { useAppNavigate } from "../../frame/navigation/useAppNavigate";
import { useAppRoute } from "../../frame/navigation/useAppRoute";
import { useTexts } from "../../frame/useTexts";
import { getCustomTrainingPath } from "./getCustomTrainingPath";

/** What the user has made in an app, and the way to more. */
export function CustomTrainingHome({ app }: { app: AppId }) {
  useAppRoute();
  const { getString } = useTexts(app);
  const navigate = useAppNavigate();
  const theme = useStore(TransientStore, (state) => state.theme);

  // Who comes from playing a drill that they have just saved is shown where it now lies.
  const location = useLocation();
  const [comesFrom] = useState(() => App.getPreviousLocation(location)?.pathname ?? "");
  const comesFromADrill = new RegExp(`^${getCustomTrainingPath(app, "quickcustomdrill")}/\\d+$`).test(comesFrom);
  const listPath = getCustomTrainingPath(app, "quickcustomdrills");
  useEffect(() => {
    if (comesFromADrill) navigate(listPath);
  }, [comesFromADrill, navigate, listPath]);

  const color = AppUtils.getAppThemedColor(app, theme, "ActionBarCustomDrills");
  const header = { app, title: getString("title_customtraining", "titles"), color, collapsed: true, theme };
  return (
    <ContentLayout app={app} flexibleHeaderProps={header}>
      <ListOfCards>
        <Card
          title={getString("quick_custom_drills_title", "custom_training")}
          text={getString("quick_custom_drills_text", "custom_training")}
          imagePath={AppUtils.getImageUrl("custom_training.jpg")}
          theme={theme}
          onClick={() => navigate(listPath)}
        />
        <AddCardButton
          label={getString("add_custom_training", "custom_training")}
          buttonType={AppUtils.getAppButtonTypeFromColor(color)}
          theme={theme}
          onClick={() => navigate(getCustomTrainingPath(app, "wizard"))}
        />
      </ListOfCards>
    </ContentLayout>
  );
}
