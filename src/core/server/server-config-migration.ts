import { Logger } from '../log/logger';

const log = Logger.extend('ServerConfigStore');

const PRESET_IDS_BEFORE_VERSION_2 = new Map([
  ['demo', 'Demo'],
  ['test', 'Test'],
  ['development', 'Development'],
  ['europe', 'Europe'],
]);

interface OldServerConfig {
  type?: string;
  presetId?: string;
  officialNodeId?: string;
  savedPrivateServers?: unknown[];
}

export function migrateServerConfig(stored: unknown, version: number): unknown {
  if (version >= 2) return stored;
  log.debug('migrate | version', version);
  log.debug('migrate | persistedState', stored);
  const config: OldServerConfig = { ...(stored as OldServerConfig) };
  if (config.type === 'public') {
    config.type = 'official';
    log.debug('migrate | public to official');
  }
  if (config.presetId && !config.officialNodeId) {
    config.officialNodeId = PRESET_IDS_BEFORE_VERSION_2.get(config.presetId) ?? config.presetId;
    log.debug('migrate | presetId to officialNodeId', config.officialNodeId);
  }
  config.savedPrivateServers ??= [];
  return config;
}
