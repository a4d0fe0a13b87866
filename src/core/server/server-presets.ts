import type { TextKey } from '@/i18n/resources';
import { buildSettings } from '@/platform/build-settings';

export type ServerPresetId = 'Europe' | 'China' | 'Development' | 'Test' | 'Demo';
type ServerPresetType = 'production' | 'internal';

type ServerPresetEnvKey =
  | 'QEL_SERVER_PRESET_EUROPE'
  | 'QEL_SERVER_PRESET_CHINA'
  | 'QEL_SERVER_PRESET_DEV'
  | 'QEL_SERVER_PRESET_TEST'
  | 'QEL_SERVER_PRESET_DEMO';

interface ServerPresetMeta {
  id: ServerPresetId;
  type: ServerPresetType;
  envKey: ServerPresetEnvKey;
  labelKey: TextKey;
  shortLabelKey: TextKey;
  /** Phones and devices don't trust the certificate, so the server is used over http. */
  selfSigned: boolean;
}

export interface OfficialServerNode
  extends Pick<ServerPresetMeta, 'id' | 'type' | 'labelKey' | 'shortLabelKey'> {
  url: string;
}

const buildInternalPreset = (
  id: ServerPresetId,
  envKey: ServerPresetEnvKey,
  labelKey: TextKey,
): ServerPresetMeta => ({
  id,
  type: 'internal',
  envKey,
  labelKey,
  shortLabelKey: labelKey,
  selfSigned: true,
});

export const SERVER_PRESET_META: readonly ServerPresetMeta[] = [
  {
    id: 'Europe',
    type: 'production',
    envKey: 'QEL_SERVER_PRESET_EUROPE',
    labelKey: 'app.serverNodes.europe.label',
    shortLabelKey: 'app.serverNodes.europe.shortLabel',
    selfSigned: false,
  },
  {
    id: 'China',
    type: 'production',
    envKey: 'QEL_SERVER_PRESET_CHINA',
    labelKey: 'app.serverNodes.china.label',
    shortLabelKey: 'app.serverNodes.china.shortLabel',
    selfSigned: false,
  },
  buildInternalPreset('Development', 'QEL_SERVER_PRESET_DEV', 'app.serverNodes.development.label'),
  buildInternalPreset('Test', 'QEL_SERVER_PRESET_TEST', 'app.serverNodes.test.label'),
  buildInternalPreset('Demo', 'QEL_SERVER_PRESET_DEMO', 'app.serverNodes.demo.label'),
];

export const SERVER_PRESET_IDS = SERVER_PRESET_META.map(({ id }) => id);

/** Only a fallback: the app passes its own default, see `shell/services/official-server-nodes`. */
export const DEFAULT_OFFICIAL_NODE_ID: ServerPresetId = 'Europe';

export const PRESET_URL_MAP: Readonly<Record<string, string | undefined>> = Object.fromEntries(
  SERVER_PRESET_META.map(({ envKey }) => [envKey, buildSettings[envKey]]),
);

export const findPresetMetaById = (id?: string): ServerPresetMeta | undefined =>
  SERVER_PRESET_META.find((preset) => preset.id === id);

export const getInternalPresetIds = (): ServerPresetId[] =>
  SERVER_PRESET_META.filter(({ type }) => type === 'internal').map(({ id }) => id);

export const getPresetUrlFromEnv = (envKey: string): string => PRESET_URL_MAP[envKey] ?? '';
