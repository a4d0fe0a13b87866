/** Returns the first `length` characters, with "..." if the text is longer. Doesn't split surrogate pairs. */
export function shortenText(text: string, length: number): string {
  const characters = [...text];
  return characters.length > length ? `${characters.slice(0, length).join('')}...` : text;
}
