/** A tutorial page sets its type smaller from 250 letters on, and is hard to read beyond this. */
const longestTutorialText = 300;

const placeholder = /\{\$\w+\}/g;
const tag = /<\/?[a-z][^<>]*>/g;
/**
 * {B}[b] is one mark, so a translation cannot keep the letter and drop its flat.
 */
const noteName = /\{[A-G]\}(?:\[[#bn]\])?/g;
const accidental = /\[\[(?:#|##|b|bb|n)\]\]|\[[#bn]\]/g;
/**
 * The $ is left out, so placeholders do not match, but {B} does; `compareText` takes the note
 * names away before it counts.
 */
const raised = /\{[^{}$]+\}/g;

const findAll = (text: string, pattern: RegExp): string[] => text.match(pattern) ?? [];
/**
 * A space takes the place of each mark, so that the text on both sides does not join into a new
 * one.
 */
const without = (text: string, ...patterns: RegExp[]) => patterns.reduce((rest, each) => rest.replace(each, " "), text);

/** Lists the faults of a text, given the English one. English itself is checked by comparing it with itself. */
export function compareText(key: string, text: string, english: string): string[] {
  if (text.trim() === "") return ["is empty"];
  const faults = [
    ...compareMarks("placeholders", placeholder, text, english),
    ...compareMarks("tags", tag, text, english),
    ...compareMarks("note names", noteName, text, english),
    ...compareMarks("signs", /[↑↓|]|\\u0020/g, text, english),
    ...findBrokenMarkup(without(text, placeholder)),
  ];
  // 1{st} counts one. A translation may raise less than the English, as "1." does, but not more.
  const countRaised = (words: string) => findAll(without(words, noteName), raised).length;
  if (countRaised(text) > countRaised(english)) faults.push("raises more with {…} than the English");
  if (key.startsWith("scale_")) faults.push(...compareMarks("signs", /[♭♮♯]/g, text, english));
  const length = text.replace(tag, "").length;
  if (key.startsWith("wizard_") && length > longestTutorialText) {
    faults.push(`has ${length} characters, where a tutorial page holds ${longestTutorialText}`);
  }
  if (english.includes("\n| ")) faults.push(...compareSettingsList(text, english));
  return faults;
}

/** Signs and raised figures are the language's own here: F[[#]] may be written Fis. */
export function compareTheoryPage(page: string, english: string): string[] {
  const faults = compareMarks("tags", tag, page, english);
  const outline = (text: string) => findAll(text, /<title>|<button[^>]*>/g).join();
  // Asked only when the tags agree, as a missing button would change the order too.
  if (faults.length === 0 && outline(page) !== outline(english)) faults.push("has titles or buttons in another order");
  // Markup is checked line by line, so a tag must close on the line where it opens.
  page.split("\n").forEach((line, index) => {
    const lineFaults = findBrokenMarkup(line);
    if (/<(title|button)/.test(line) && !/^<(title|button)[^>]*>[^<>{}[\]]+<\/\1>$/.test(line.trim())) {
      lineFaults.push("a title or button stands on a line of its own, with plain words");
    }
    faults.push(...lineFaults.map((fault) => `line ${index + 1}: ${fault}`));
  });
  return faults;
}

/** Their order is free. */
function compareMarks(name: string, pattern: RegExp, text: string, english: string): string[] {
  const added = findAll(text, pattern);
  const lacking = findAll(english, pattern).filter((mark) => {
    const place = added.indexOf(mark);
    // Each mark found is struck from `added`, so repeated marks count: for {$a} {$b}, the text
    // {$a} {$a} lacks {$b} and adds one {$a}. What is left in `added` is known only after this
    // filter has run.
    if (place >= 0) added.splice(place, 1);
    return place < 0;
  });
  return [
    ...(lacking.length > 0 ? [`lacks the ${name} ${lacking.join(" ")}`] : []),
    ...(added.length > 0 ? [`adds the ${name} ${added.join(" ")}`] : []),
  ];
}

function findBrokenMarkup(text: string): string[] {
  const stray = findAll(without(text, tag, accidental, raised), /[<>{}[\]]/g);
  if (stray.length > 0) return [`has ${stray.join(" ")} outside any markup`];
  const open: string[] = [];
  // `open` is a stack: a closing tag must match the last one opened, and on an empty stack `pop`
  // gives undefined, which matches no name. Line breaks need no closing and are skipped.
  for (const [, slash, name] of text.matchAll(/<(\/?)(?!br)(\w+)/g)) {
    if (!slash) open.push(name!);
    else if (open.pop() !== name) return [`closes <${name}> where it is not open`];
  }
  return open.map((name) => `does not close <${name}>`);
}

/** A custom drill's list of settings, from which `fillSettings` cuts the fields that do not apply. */
function compareSettingsList(text: string, english: string): string[] {
  // Placeholders are sorted within a field, so their order there is free, while the order of the
  // fields is fixed.
  const listFields = (list: string) => list.split("\n| ").map((field) => findAll(field, placeholder).toSorted());
  const faults: string[] = [];
  if (JSON.stringify(listFields(text)) !== JSON.stringify(listFields(english))) {
    faults.push("must keep the English fields, each with its placeholders and with \\n| and a space before it");
  }
  if (!text.endsWith(".")) faults.push("must end with a full stop");
  if (text.includes("DELETE")) faults.push("must not hold the word DELETE");
  // `\1` ties both ends to the same name, and the dot stops at a line break, so only two ends on
  // the same line are compared.
  if (/\{\$max_(\w+)\}.*\{\$min_\1\}/.test(text)) faults.push("must name the lower end of a range first");
  return faults;
}
