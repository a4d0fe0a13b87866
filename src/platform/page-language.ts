/** Does nothing, because a phone's screen reader uses the language of the phone. */
export function setPageLanguage(_tag: string): void {}
