import { AxiosError, type AxiosResponse, type InternalAxiosRequestConfig } from 'axios';
import { Stack } from 'expo-router';
import { act } from 'expo-router/testing-library';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { UIKitProvider } from '@/ui/kit/ui-kit-provider';
import { httpClient, tokenManager } from './services/services';
import { AppQueryClientProvider } from './start/app-query-client-provider';

type Answer = (request: InternalAxiosRequestConfig) => Promise<AxiosResponse>;

/** What a tested screen stands in, as the layout of its routes. */
export const Providers = () => (
  <GestureHandlerRootView>
    <UIKitProvider>
      <AppQueryClientProvider>
        <Stack />
      </AppQueryClientProvider>
    </UIKitProvider>
  </GestureHandlerRootView>
);

/** Signs a user in with a server that answers as it is told. */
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

/** Lets the simulated time run on. */
export const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
