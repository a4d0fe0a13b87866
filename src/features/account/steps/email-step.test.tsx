import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { EmailStep } from './email-step';

const onValidateEmail = jest.fn();
const onSendCode = jest.fn();
const onNext = jest.fn();

const field = () => screen.getByLabelText('Please input Email');
const next = () => screen.getByRole('button', { name: 'Next' });

/** Types an address and presses the keyboard's submit key. */
async function submit(email: string) {
  await fireEvent.changeText(field(), email);
  await fireEvent(field(), 'submitEditing');
}

const renderStep = (checks: boolean) =>
  render(
    <EmailStep
      email=""
      agreePrivacy
      // Callers may pass a function that returns something.
      onEmailChange={(email) => email}
      onValidateEmail={checks ? onValidateEmail : undefined}
      onSendCode={onSendCode}
      onNext={onNext}
    />,
  );

test('ignores the result of a check when the address was edited in the meantime', async () => {
  await renderStep(true);
  const answer = Promise.withResolvers<boolean>();
  onValidateEmail.mockReturnValueOnce(answer.promise);
  await submit('a@x.io');
  expect(onValidateEmail).toHaveBeenCalledWith('a@x.io');
  await fireEvent.changeText(field(), 'a@x.ion');
  await act(async () => answer.resolve(false));
  expect(screen.queryByText(/already registered/)).toBeNull();
  expect(onSendCode).not.toHaveBeenCalled();
});

test('"Next" checks the address, can retry a failed check, and is disabled for a taken address', async () => {
  await renderStep(true);
  expect(next()).toBeDisabled();
  await fireEvent.changeText(field(), 'a@x.io');
  const failing = Promise.withResolvers<boolean>();
  onValidateEmail.mockReturnValueOnce(failing.promise);
  await fireEvent.press(next());
  expect(screen.getByRole('button', { busy: true })).toHaveTextContent('Next');
  await act(async () => failing.reject(new Error('Server error')));
  expect(screen.getByText('Server error')).toBeOnTheScreen();

  onValidateEmail.mockResolvedValueOnce(false);
  await fireEvent.press(next());
  expect(screen.getByText(/already registered/)).toBeOnTheScreen();
  expect(next()).toBeDisabled();

  await fireEvent.changeText(field(), 'b@x.io');
  onValidateEmail.mockResolvedValueOnce(true);
  await fireEvent.press(next());
  expect(onSendCode.mock.calls).toEqual([['b@x.io']]);
  expect(onNext).toHaveBeenCalledTimes(1);
});

test.each([
  ['typing another letter', () => fireEvent.changeText(field(), 'a@x.ion')],
  ['pressing the clear button', () => fireEvent.press(screen.getByRole('button', { name: 'Clear' }))],
])('%s while the code is being sent keeps the user on this step', async (_, change) => {
  await renderStep(false);
  const sending = Promise.withResolvers<void>();
  onSendCode.mockReturnValueOnce(sending.promise);
  await fireEvent(field(), 'focus');
  await submit('a@x.io');
  await fireEvent(field(), 'submitEditing');
  expect(onSendCode).toHaveBeenCalledTimes(1);
  await change();
  await act(async () => sending.resolve());
  expect(onNext).not.toHaveBeenCalled();
});

test('removes spaces and line breaks around the address', async () => {
  await renderStep(true);
  onValidateEmail.mockResolvedValueOnce(true);
  await submit(' a@x.io\n');
  expect(onValidateEmail).toHaveBeenCalledWith('a@x.io');
  expect(onSendCode).toHaveBeenCalledWith('a@x.io');
});
