import { useStore } from "zustand";
import { AppId } from "../../core/AppId";
import { getImageUrl } from "../../core/appPaths";
import {
  buildRelease,
  buildVersion,
  changelogUrl,
  privacyPolicyUrl,
  productName,
  profileUrls,
  supportEmailAddress,
  termsOfUseUrl,
} from "../../core/build";
import { TransientStore } from "../../core/stores/TransientStore";
import { getAppThemedColor } from "../../core/theme/appColors";
import { AppImage } from "../../frame/AppImage";
import { ContentLayout } from "../../frame/ContentLayout";
import { ContentLayoutTheme } from "../../frame/ContentLayoutTheme";
import { useAppRoute } from "../../frame/navigation/useAppRoute";
import { useTexts } from "../../frame/useTexts";
import { useWindowApp } from "../../frame/navigation/useWindowApp";
import "./About.css";
import { Licences } from "./Licences";

const version = `${buildRelease} (${buildVersion})`;
const years = `2022-${new Date().getFullYear()}`;
const feedbackSubject = encodeURIComponent(`Feedback ${productName} (version: ${version})`);

/** The links of this screen. Those without an address are not shown. */
const links = (
  [
    ["send_us_feedback", supportEmailAddress && `mailto:${supportEmailAddress}?subject=${feedbackSubject}`],
    ["changelog", changelogUrl],
    ["terms_of_use", termsOfUseUrl],
    ["privacy_policy", privacyPolicyUrl],
  ] as const
).filter(([, address]) => address);

const profiles = Object.entries(profileUrls).filter(([, address]) => address);

export function About() {
  useAppRoute();
  const { getString, formatString } = useTexts();
  const theme = useStore(TransientStore, (state) => state.theme);
  const app = useWindowApp();
  const color = getAppThemedColor(app, theme, "ActionBarDefault");
  return (
    <ContentLayout
      flexibleHeaderProps={{ title: getString("title_about", "titles"), color, collapsed: true, theme }}
      contentBackground={ContentLayoutTheme.Dark}
    >
      <div className="About" style={{ "--appColor": color }}>
        <img className="About__Background" src={getImageUrl("app_icon_background.svg", app)} alt="" />
        <AppImage path="app.png" width={128} />
        <h2 className="About__Name">{productName}</h2>
        {/* The red of the app is too dark to be read here. */}
        <p
          className="About__Version"
          style={{ color: app === AppId.ZAV ? "#FA0000" : "oklch(from var(--primary) max(l, 0.72) c h)" }}
        >
          {getString("version", "about")}&nbsp;{version}
        </p>
        <dl className="About__Credits">
          <dt>{getString("created_by", "about")}</dt>
          <dd>{getString("creator", "about")}</dd>
          <dt>{getString("designed_by", "about")}</dt>
          <dd>{getString("designer", "about")}</dd>
        </dl>
        {links.length > 0 && (
          <ul className="About__Links">
            {links.map(([key, address]) => (
              <li key={key}>
                <a href={address} target="_blank" rel="noreferrer">
                  {getString(key, "about")}
                </a>
              </li>
            ))}
          </ul>
        )}
        {profiles.length > 0 && (
          <ul className="About__Profiles">
            {profiles.map(([name, address]) => (
              <li key={name}>
                <a href={address} target="_blank" rel="noreferrer" aria-label={name}>
                  {/* Cut out of a plain colour, so that the colour can follow the pointer. */}
                  <span style={{ maskImage: `url("${getImageUrl(`${name}.svg`)}")` }} />
                </a>
              </li>
            ))}
          </ul>
        )}
        <p className="About__Copyright">{formatString("copyright", "about", { years })}</p>
        <Licences />
        <img className="About__Maker" src={getImageUrl("maker_logo.svg")} alt="" />
      </div>
    </ContentLayout>
  );
}
