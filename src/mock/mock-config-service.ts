import { Logger } from '@/core/log/logger';
import type { MockRuntimeConfig } from './mock-runtime-config';
import { DEFAULT_MOCK_SCENARIO, MockScenarioResolver } from './mock-scenario-resolver';

export interface MockConfig {
  enabled: boolean;
  /** `forceReset` accepts any name. An unknown name has the same effect as the default scenario. */
  scenario: string;
}

export interface MockConfigChange<Config> {
  previous: Config;
  current: Config;
}

type Listener<Config> = (change: MockConfigChange<Config>) => void;

export const DEFAULT_MOCK_CONFIG: MockConfig = { enabled: false, scenario: DEFAULT_MOCK_SCENARIO };

const logger = Logger.extend('MockConfigService');

export class MockConfigServiceImpl {
  private static instance?: MockConfigServiceImpl;

  static getInstance(): MockConfigServiceImpl {
    MockConfigServiceImpl.instance ??= new MockConfigServiceImpl();
    return MockConfigServiceImpl.instance;
  }

  static get isMockEnabled(): boolean {
    return MockConfigServiceImpl.getInstance().config.enabled;
  }

  private config = this.loadFromEnv();
  private readonly listeners = new Set<Listener<MockConfig>>();
  private readonly runtimeListeners = new Set<Listener<MockRuntimeConfig>>();

  getConfig(): MockConfig {
    return { ...this.config };
  }

  getRuntimeConfig(): MockRuntimeConfig {
    return MockScenarioResolver.resolve(this.config.scenario);
  }

  setConfig(partial: Partial<MockConfig>): void {
    this.replaceConfig({ ...this.config, ...this.validateConfig(partial) });
  }

  /** Doesn't validate the values. */
  forceReset(partial: Partial<MockConfig> = {}): void {
    this.replaceConfig({ ...DEFAULT_MOCK_CONFIG, ...partial });
  }

  reset(): void {
    this.setConfig(this.loadFromEnv());
  }

  applyDeeplinkParams({ scenario = DEFAULT_MOCK_SCENARIO }: { scenario?: unknown }): void {
    if (MockScenarioResolver.isScenario(scenario)) this.setConfig({ scenario });
    else logger.warn(`Invalid mock scenario from deeplink: ${scenario}, ignore update`);
  }

  loadFromEnv(): MockConfig {
    return { enabled: false, scenario: this.resolveEnvScenario('add_device_scan_mixed_targets') };
  }

  resolveEnvScenario(name?: string): string {
    if (!name) return DEFAULT_MOCK_SCENARIO;
    if (MockScenarioResolver.isScenario(name)) return name;
    logger.warn(`Invalid mock scenario from env: ${name}, using default`);
    return DEFAULT_MOCK_SCENARIO;
  }

  validateConfig(partial: Partial<MockConfig>): Partial<MockConfig> {
    const { scenario } = partial;
    if (scenario === undefined || MockScenarioResolver.isScenario(scenario)) return { ...partial };
    logger.warn(`Invalid mock scenario: ${scenario}, using default`);
    return { ...partial, scenario: DEFAULT_MOCK_SCENARIO };
  }

  subscribe(listener: Listener<MockConfig>): () => void {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  }

  subscribeRuntimeConfig(listener: Listener<MockRuntimeConfig>): () => void {
    this.runtimeListeners.add(listener);
    return () => void this.runtimeListeners.delete(listener);
  }

  notifyListeners(change: MockConfigChange<MockConfig>): void {
    notifyAll(this.listeners, change, 'Listener error:');
  }

  notifyRuntimeConfigListeners(change: MockConfigChange<MockRuntimeConfig>): void {
    notifyAll(this.runtimeListeners, change, 'Runtime config listener error:');
  }

  private replaceConfig(config: MockConfig): void {
    const previous = this.getConfig();
    const previousRuntime = this.getRuntimeConfig();
    this.config = config;
    this.notifyListeners({ previous, current: this.getConfig() });
    this.notifyRuntimeConfigListeners({ previous: previousRuntime, current: this.getRuntimeConfig() });
  }
}

function notifyAll<Config>(
  listeners: Set<Listener<Config>>,
  change: MockConfigChange<Config>,
  failure: string,
): void {
  for (const listener of [...listeners]) {
    try {
      listener(change);
    } catch (error) {
      logger.error(failure, error);
    }
  }
}

export const MockConfigService = MockConfigServiceImpl.getInstance();

export const getIsMockEnabled = (): boolean => MockConfigServiceImpl.isMockEnabled;

/** Evaluated once, when this module is loaded. `getIsMockEnabled` returns the current value. */
export const isMockEnabled = getIsMockEnabled();
