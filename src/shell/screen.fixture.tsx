import { AxiosError, type AxiosResponse, type InternalAxiosRequestConfig } from 'axios';
import { Stack } from 'expo-router';
import { act } from 'expo-router/testing-library';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { UIKitProvider } from '@/ui/kit/ui-kit-provider';
import { httpClient, tokenManager } from './services/services';
import { AppQueryClientProvider } from './start/app-query-client-provider';

type Answer = (request: InternalAxiosRequestConfig) => Promise<AxiosResponse>;

/** Layout route with the providers that a screen needs. */
export const Providers = () => (
  <GestureHandlerRootView>
    <UIKitProvider>
      <AppQueryClientProvider>
        <Stack />
      </AppQueryClientProvider>
    </UIKitProvider>
  </GestureHandlerRootView>
);

/** Signs a user in. `server` answers all requests from then on. */
export async function signIn(server: Answer): Promise<void> {
  httpClient.defaults.adapter = server;
  await tokenManager.saveTokens('token', 'refresh', 3600, 3600);
}

export const answer =
  (data: unknown): Answer =>
  async (config) => ({ status: 200, data, statusText: '', headers: {}, config });

export const refuse =
  (status: number, message: string): Answer =>
  async (config) => {
    const response = { status, data: { message }, statusText: '', headers: {}, config };
    throw new AxiosError('refused', AxiosError.ERR_BAD_RESPONSE, config, undefined, response);
  };

/** Advances the fake timers. */
export const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
