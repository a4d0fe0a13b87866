import { useToast } from '@/ui/feedback/use-toast';
import * as components from './components';
import * as core from './core';
import * as domain from './domain';
import * as hooks from './hooks';

jest.mock('expo-network', () => ({ addNetworkStateListener: () => ({ remove: () => {} }) }));

// A name without a value is one that a load cycle has caught half-way.
test.each(Object.entries({ components, core, domain, hooks }))('%s hands on whole modules', (_, list) => {
  const names = Object.entries(list);
  expect(names.length).toBeGreaterThan(30);
  expect(names.filter(([, value]) => value === undefined)).toEqual([]);
});

test('screens are offered the toast service, drawing code the host below it', () => {
  expect(hooks.useToast).toBe(useToast);
  expect(components.useToast).not.toBe(useToast);
});
