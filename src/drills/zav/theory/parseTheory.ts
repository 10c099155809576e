/** A button of a theory page and what it plays: "interval|4|0", "interval|4|0|falling", "chord|5", "scale|2". */
export interface TheoryExample {
  label: string;
  data: string;
}

/** A part of a theory page. Texts hold the marks of raised figures and signs. */
export type TheoryBlock =
  | { kind: "title"; text: string }
  | { kind: "paragraph"; text: string }
  | { kind: "examples"; examples: TheoryExample[] };

/** Reads a page as its authors write it: titles and buttons stand on lines of their own, blank lines part paragraphs. */
export function parseTheory(source: string): TheoryBlock[] {
  const blocks: TheoryBlock[] = [];
  let isParagraphOpen = false;
  for (const line of source.split("\n").map((text) => text.trim())) {
    const last = blocks.at(-1);
    const example = /^<button.*?data="([^"]*)"[^>]*>(.*)/.exec(line);
    if (example) {
      const [, data = "", label = ""] = example;
      const examples = [{ label: label.replace("</button>", ""), data }];
      // Buttons that follow each other are there to be compared.
      if (last?.kind === "examples") last.examples.push(...examples);
      else blocks.push({ kind: "examples", examples });
    } else if (line.startsWith("<title>")) {
      blocks.push({ kind: "title", text: line.replace("<title>", "").replace("</title>", "") });
    } else if (line && isParagraphOpen && last?.kind === "paragraph") {
      last.text += `\n${line}`;
    } else if (line) {
      blocks.push({ kind: "paragraph", text: line });
    }
    isParagraphOpen = line !== "";
  }
  return blocks;
}
