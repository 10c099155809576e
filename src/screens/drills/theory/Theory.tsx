import { useEffect, useState } from "react";
import { useStore } from "zustand";
import { App } from "../../../app/App";
import { getCurrentClassicAudioEngine, getStartedClassicAudioEngine } from "../../../audio/audioEngines";
import { AppButtonType } from "../../../core/theme/AppButtonType";
import { AppId } from "../../../core/AppId";
import { getResourceUrl } from "../../../core/appPaths";
import { textsVersion } from "../../../core/build";
import { ErrorHandler } from "../../../core/errors/ErrorHandler";
import { ErrorType } from "../../../core/errors/ErrorType";
import { TransientStore } from "../../../core/stores/TransientStore";
import { buildStringForDisplay, keepChainsWhole } from "../../../core/texts/displayMarkup";
import { fetch } from "../../../core/utils/requests";
import { smartSplit } from "../../../core/utils/titleLines";
import { ExamplePlayer } from "../../../drills/zav/theory/ExamplePlayer";
import { parseTheory, type TheoryBlock } from "../../../drills/zav/theory/parseTheory";
import { AppButton } from "../../../frame/AppButton";
import { RichText } from "../../../frame/RichText";
import { Spinner } from "../../../frame/Spinner";
import { useAppNavigate } from "../../../frame/navigation/useAppNavigate";
import { useTexts } from "../../../frame/useTexts";
import "./Theory.css";

/** The theory of a chapter, with examples to hear. `page` is the name of the file that holds the text. */
export function Theory({ page }: { page: string }) {
  const { getString } = useTexts();
  const theme = useStore(TransientStore, (state) => state.theme);
  const navigate = useAppNavigate();
  const blocks = useTheory(page);
  const [player] = useState(() => new ExamplePlayer());
  useEffect(() => {
    getStartedClassicAudioEngine(AppId.ZAV);
    return () => {
      const engine = getCurrentClassicAudioEngine(AppId.ZAV);
      engine?.stopAllAudioSessions();
      engine?.stopAudioAtTheEndOfAudioSessions();
    };
  }, []);

  if (!blocks) return <Spinner />;
  const heading = getString("theory_text", "general").replace(/\.$/, "");
  return (
    <article className="Theory">
      <h2 className="Theory__Heading">{smartSplit(heading, 2)}</h2>
      {blocks.map((block, place) => {
        switch (block.kind) {
          case "title":
            return <h3 key={place}>{block.text}</h3>;
          case "paragraph":
            return (
              <p key={place}>
                <RichText markup={keepChainsWhole(buildStringForDisplay(block.text))} />
              </p>
            );
          case "examples":
            return (
              <div key={place} className="Theory__Examples">
                {block.examples.map(({ label, data }) => (
                  <AppButton
                    key={data}
                    buttonType={AppButtonType.Green}
                    theme={theme}
                    onClick={() => player.play(data, getStartedClassicAudioEngine(AppId.ZAV))}
                  >
                    {label}
                  </AppButton>
                ))}
              </div>
            );
        }
      })}
      <div className="Theory__Finish">
        <AppButton buttonType={AppButtonType.Standard} theme={theme} onClick={() => navigate(-1)}>
          {getString("drill_button_finish", "drill")}
        </AppButton>
      </div>
    </article>
  );
}

/** Undefined while the page is on its way. */
function useTheory(page: string): readonly TheoryBlock[] | undefined {
  const [blocks, setBlocks] = useState<readonly TheoryBlock[]>();
  const locale = App.getTranslationHelper().getLocale();
  const url = getResourceUrl(`locales/raw-${locale}/${page}?b=${textsVersion}`);
  useEffect(() => {
    let isCurrent = true;
    const load = async () => {
      const source = await (await fetch(url)).text();
      if (isCurrent) setBlocks(parseTheory(source));
    };
    load().catch((thrownError: unknown) =>
      ErrorHandler.onError({ type: ErrorType.General, fatal: false, thrownError }),
    );
    return () => {
      isCurrent = false;
    };
  }, [url]);
  return blocks;
}
