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

/** Starts a verification. `outcome` changes when its promise settles. */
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

test('shows the error and stays open until an entry is valid', async () => {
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

test('rejects when the user closes the sheet', async () => {
  await renderCaller();
  const state = await verify(() => ({ valid: true }));
  await fireEvent.press(screen.getByTestId('modal-close-button'));
  expect(state.outcome).not.toBe('pending');
  expect(screen.queryByTestId('modal-root')).toBeNull();
});

test('closes the sheet and rejects when the calling screen unmounts', async () => {
  await renderCaller();
  const state = await verify(() => ({ valid: true }));
  await screen.rerender(<PortalProvider>{null}</PortalProvider>);
  expect(state.outcome).not.toBe('pending');
  expect(screen.queryByTestId('modal-root')).toBeNull();
});

test('a check that finishes after its sheet was closed does not affect the next verification', async () => {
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
