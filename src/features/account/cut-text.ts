/** The first `length` characters, followed by "..." where something is missing; none is ever cut in half. */
export function cutText(text: string, length: number): string {
  const characters = [...text];
  return characters.length > length ? `${characters.slice(0, length).join('')}...` : text;
}
