import { createElement, Fragment, memo, type ReactNode } from "react";
import { getSignOfGlyph } from "../core/texts/displayMarkup";
import "./RichText.css";

const plainElements = new Set(["sup", "b", "i", "p", "kbd"]);

/** The classes that texts may name; each is styled where it is used. */
const knownClasses = new Set(["correctedAnswer", "FieldValue", "ring", "warning"]);

const linkProtocols = new Set(["https:", "mailto:"]);

/**
 * Shows a text with markup, safe from XSS. Texts may hold words that other people wrote, so nothing reaches the page as
 * it stands: the few known elements are built anew, and of every other element only the words remain.
 */
export const RichText = memo(function RichText({ markup }: { markup: string }) {
  if (!/[<&]/.test(markup)) return markup;
  // What a template holds is inert: no script in it runs, and no picture loads.
  const template = document.createElement("template");
  template.innerHTML = markup;
  return childrenOf(template.content);
});

const childrenOf = (parent: Node): ReactNode[] =>
  Array.from(parent.childNodes, (child, place) => <Fragment key={place}>{rebuild(child)}</Fragment>);

function rebuild(node: Node): ReactNode {
  if (node instanceof Text) return node.data;
  if (!(node instanceof Element)) return null;
  const name = node.localName;
  if (name === "br") return <br />;
  if (name === "script" || name === "style") return null;
  const children = childrenOf(node);
  if (plainElements.has(name)) return createElement(name, null, children);
  if (name === "span" && node.className === "accidental") return <Accidental glyph={node.textContent} />;
  if (name === "span" && node.className === "symbol") {
    const symbolName = node.getAttribute("title") ?? undefined;
    return (
      <span role="img" aria-label={symbolName}>
        {/* Within the picture, or the name would be read out twice. */}
        <span title={symbolName}>{children}</span>
      </span>
    );
  }
  if (name === "span" && knownClasses.has(node.className)) return <span className={node.className}>{children}</span>;
  if (name === "code" && node.className === "shortcut") return <code className="shortcut">{children}</code>;
  const address = name === "a" && safeAddress(node.getAttribute("href") ?? "");
  if (!address) return children;
  return (
    <a className="RichText__Link" href={address} target="_blank" rel="noreferrer">
      {children}
    </a>
  );
}

/** In the font of the accidentals a flat is a "b", and would be read out as one. */
const Accidental = ({ glyph }: { glyph: string }) => (
  <span className="accidental" role="img" aria-label={getSignOfGlyph(glyph)}>
    {glyph}
  </span>
);

/** The address as the browser understands it, so that no blank or letter case hides its protocol. */
function safeAddress(text: string): string | undefined {
  if (!URL.canParse(text)) return undefined;
  const { protocol, href } = new URL(text);
  return linkProtocols.has(protocol) ? href : undefined;
}
