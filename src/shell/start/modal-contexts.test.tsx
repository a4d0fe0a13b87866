import { render, screen } from '@testing-library/react-native';
import { useContext } from 'react';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { Text } from '@/ui/kit/text';
import { Modal } from '@/ui/modal/modal';
import { PortalProvider } from '@/ui/modal/portal-provider';
import { QueryLifecycleContext } from '../queries/query-lifecycle-context';
import { AuthSessionContext, type AuthSessionValue, useAuthSession } from '../session/use-auth-session';

function Content() {
  const { reconnectVersion } = useContext(QueryLifecycleContext);
  return <Text>{`${useAuthSession().status}, ${reconnectVersion}`}</Text>;
}

test('the content of a modal has the session and network contexts of the screen that declares it', async () => {
  await render(
    <GestureHandlerRootView>
      <PortalProvider>
        <AuthSessionContext value={{ status: 'authenticated' } as AuthSessionValue}>
          <QueryLifecycleContext value={{ reconnectVersion: 3, isAppActive: true }}>
            <Modal visible setVisible={jest.fn()} body={<Content />} />
          </QueryLifecycleContext>
        </AuthSessionContext>
      </PortalProvider>
    </GestureHandlerRootView>,
  );
  expect(await screen.findByText('authenticated, 3')).toBeTruthy();
});
