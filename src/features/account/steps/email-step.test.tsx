import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { EmailStep } from './email-step';

const onValidateEmail = jest.fn();
const onSendCode = jest.fn();
const onNext = jest.fn();

const field = () => screen.getByLabelText('Please input Email');
const next = () => screen.getByRole('button', { name: 'Next' });

/** Types an address and asks for the code with the keyboard. */
async function submit(email: string) {
  await fireEvent.changeText(field(), email);
  await fireEvent(field(), 'submitEditing');
}

const renderStep = (checks: boolean) =>
  render(
    <EmailStep
      email=""
      agreePrivacy
      onEmailChange={() => {}}
      onValidateEmail={checks ? onValidateEmail : undefined}
      onSendCode={onSendCode}
      onNext={onNext}
    />,
  );

test('an answer about an address that is no longer there changes nothing', async () => {
  await renderStep(true);
  const answer = Promise.withResolvers<boolean>();
  onValidateEmail.mockReturnValueOnce(answer.promise);
  await submit('a@x.io');
  expect(onValidateEmail).toHaveBeenCalledWith('a@x.io');
  await fireEvent.changeText(field(), 'a@x.ion');
  await act(async () => answer.resolve(false));
  expect(screen.queryByText(/already registered/)).toBeNull();
  expect(next()).toBeDisabled();
  expect(onSendCode).not.toHaveBeenCalled();
});

test.each([
  ['one more letter', () => fireEvent.changeText(field(), 'a@x.ion')],
  ['the clear button', () => fireEvent.press(screen.getByRole('button', { name: 'Clear' }))],
])('%s keeps the user from waiting for a code that goes elsewhere', async (_, change) => {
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
