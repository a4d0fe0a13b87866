import { translate } from '@/i18n/i18n';
import type { TextKey } from '@/i18n/resources';

export interface ErrorRow {
  name: string;
  code: number;
  message: string;
}

type Row = readonly [code: number, text: TextKey];

/** The messages are getters, because they are shown to users and have to follow the selected language. */
export const defineErrors = <Name extends string>(rows: Record<Name, Row>) =>
  Object.fromEntries(
    Object.entries<Row>(rows).map(([name, [code, text]]) => [
      name,
      {
        name,
        code,
        get message() {
          return translate(text);
        },
      },
    ]),
  ) as Record<Name, ErrorRow>;
