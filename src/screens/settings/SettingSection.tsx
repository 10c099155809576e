import { useId, type ReactNode } from "react";
import type { AppId } from "../../core/AppId";
import type { TextKey } from "../../core/texts/TextKey";
import { useTexts } from "../../frame/useTexts";
import "./SettingSection.css";

/** A row for the apps that its type names: a screen that gives it another app does not compile. */
export type SettingRow<App extends AppId> = (props: { app: App }) => ReactNode;

interface SettingSectionProps<App extends AppId> {
  app: App;
  title: TextKey<"settings">;
  rows: readonly SettingRow<NoInfer<App>>[];
  noDividers?: boolean;
}

/** Rows that belong together, under their title. */
export function SettingSection<App extends AppId>({ app, title, rows, noDividers }: SettingSectionProps<App>) {
  const { getString } = useTexts(app);
  const titleId = useId();
  return (
    <section className="SettingSection" aria-labelledby={titleId}>
      <h2 className="SettingSectionTitle" id={titleId}>
        {getString(title, "settings")}
      </h2>
      <div className={`SettingSection__Rows ${noDividers ? "" : "SettingSection__Rows--divided"}`}>
        {rows.map((Row, index) => (
          <Row key={index} app={app} />
        ))}
      </div>
    </section>
  );
}
