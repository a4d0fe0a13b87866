import type { OtaTargetFirmware } from './ota-upgrade-resource';

const LINE_BREAK = /\r?\n/;
export const OTA_RELEASE_NOTE_BULLET = /^\s*[-*•·]\s+/;

/** Falls back to the other language when there are no notes in `language`. */
export function selectOtaReleaseNotes(
  firmware: Pick<OtaTargetFirmware, 'release_notes_cn' | 'release_notes_en'> | null | undefined,
  language: string,
): string | null {
  const chinese = firmware?.release_notes_cn?.trim();
  const english = firmware?.release_notes_en?.trim();
  const preferred = language.toLowerCase().startsWith('zh') ? chinese || english : english || chinese;
  return preferred || null;
}

/** Removes bullets and empty lines. */
export function splitOtaReleaseNoteLines(text?: string | null): string[] {
  return (text ?? '')
    .split(LINE_BREAK)
    .map((line) => line.replace(OTA_RELEASE_NOTE_BULLET, '').trim())
    .filter(Boolean);
}
