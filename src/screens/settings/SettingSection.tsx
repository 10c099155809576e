import { useId, type ReactNode } from "react";
import type { AppId } from "../../core/AppId";
import { useTexts } from "../../frame/useTexts";
import "./SettingSection.css";

/** A row for the apps that its type names: a screen that gives it another app does not compile. */
export type SettingRow<App extends AppId> = (props: { app: App }) => ReactNode;

interface SettingSectionProps<App extends AppId> {
  app: App;
  /** The key of its text. */
  title: string;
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
