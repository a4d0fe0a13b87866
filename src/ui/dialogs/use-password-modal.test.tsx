import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { PortalProvider } from '../modal/portal-provider';
import { usePasswordModal } from './use-password-modal';

jest.useFakeTimers();

type PasswordModal = ReturnType<typeof usePasswordModal>;
let modal: PasswordModal;
function Caller({ type }: { type?: 'password' | 'code' }) {
  modal = usePasswordModal({ type });
  return null;
}

const entry = () => screen.getByTestId('password-input');
const confirm = () => fireEvent.press(screen.getByTestId('password-modal-confirm'));

/** Starts a verification and tells how it stands. */
async function verify(onVerify: Parameters<PasswordModal['verifyPassword']>[0]['onVerify'], title = 'Check') {
  const state = { outcome: 'pending' };
  await act(async () => {
    modal.verifyPassword({ title, onVerify }).then(
      (password) => {
        state.outcome = password;
      },
      (error: Error) => {
        state.outcome = error.message;
      },
    );
  });
  return state;
}

const typePassword = (text: string) => fireEvent.changeText(screen.getByLabelText('Password'), text);

async function renderCaller(type?: 'password' | 'code') {
  await render(
    <PortalProvider>
      <Caller type={type} />
    </PortalProvider>,
  );
}

test('asks until an entry passes', async () => {
  await renderCaller();
  const state = await verify(async (password) =>
    password === 'right' ? { valid: true } : Promise.reject(new Error('Not this one')),
  );
  await typePassword('wrong');
  await confirm();
  expect(screen.getByText('Not this one')).toBeOnTheScreen();
  expect(state.outcome).toBe('pending');

  await typePassword('right');
  expect(screen.queryByText('Not this one')).toBeNull();
  await confirm();
  expect(state.outcome).toBe('right');
  expect(screen.queryByTestId('modal-root')).toBeNull();
});

test('a sheet that is closed without an entry cancels', async () => {
  await renderCaller();
  const state = await verify(() => ({ valid: true }));
  await fireEvent.press(screen.getByTestId('modal-close-button'));
  expect(state.outcome).not.toBe('pending');
  expect(screen.queryByTestId('modal-root')).toBeNull();
});

test('a sheet goes with the screen that asks', async () => {
  await renderCaller();
  const state = await verify(() => ({ valid: true }));
  await screen.rerender(<PortalProvider>{null}</PortalProvider>);
  expect(state.outcome).not.toBe('pending');
  expect(screen.queryByTestId('modal-root')).toBeNull();
});

test('a check that ends late leaves the next verification alone', async () => {
  await renderCaller();
  const slow = Promise.withResolvers<{ valid: boolean }>();
  const first = await verify(() => slow.promise);
  await typePassword('old');
  await confirm();
  await fireEvent.press(screen.getByTestId('modal-close-button'));
  const cancelled = first.outcome;

  const second = await verify(() => ({ valid: true }));
  await act(async () => slow.resolve({ valid: true }));
  expect(first.outcome).toBe(cancelled);
  expect(second.outcome).toBe('pending');
  expect(screen.getByTestId('modal-root')).toBeOnTheScreen();
  await typePassword('new');
  await confirm();
  expect(second.outcome).toBe('new');
});

test('the last character of a code submits it', async () => {
  await renderCaller('code');
  const onVerify = jest.fn().mockResolvedValue({ valid: true });
  const state = await verify(onVerify);
  await fireEvent.changeText(entry(), 'ab12c');
  expect(screen.getByTestId('password-modal-confirm')).toBeDisabled();
  await fireEvent.changeText(entry(), 'ab12c3');
  await fireEvent(entry(), 'blur');
  expect(onVerify).toHaveBeenCalledTimes(1);
  expect(state.outcome).toBe('ab12c3');
});
