import { fireEvent, render, screen } from '@testing-library/react-native';
import { FeatherIcon } from '../icons/feather-icon';
import { Button, ButtonIcon, type ButtonProps, ButtonText } from './button';

const label = 'Save';

async function renderButton(props: ButtonProps, textProps = {}) {
  await render(
    <Button testID="button" {...props}>
      <ButtonText {...textProps}>{label}</ButtonText>
    </Button>,
  );
  return {
    button: screen.getByTestId('button').props.className.split(' '),
    text: screen.getByText(label).props.className.split(' '),
  };
}

describe('Button', () => {
  it.each([
    ['solid primary', {}, ['bg-primary-600', 'min-h-8'], ['text-typography-0', 'text-md']],
    ['outline', { variant: 'outline' }, ['bg-transparent', 'border-primary-600'], ['text-primary-500']],
    ['link', { variant: 'link', size: 'lg' }, ['bg-transparent', 'px-0'], ['text-primary-600', 'text-lg']],
    ['default', { action: 'default' }, ['bg-base-bg'], ['text-typography-primary']],
    ['default link', { variant: 'link', action: 'default' }, ['bg-base-bg', 'px-l'], ['text-typography-900']],
  ] as const)('the %s button has its own background and text classes', async (_, props, ground, words) => {
    const { button, text } = await renderButton(props);
    expect(button).toEqual(expect.arrayContaining([...ground]));
    expect(text).toEqual(expect.arrayContaining([...words]));
  });

  it("the text's own size overrides that of the button", async () => {
    const { text } = await renderButton({ size: 'md' }, { size: 'lg' });
    expect(text).toContain('text-lg');
  });

  it("a custom background also removes the action's color for the pressed state", async () => {
    const { button } = await renderButton({ className: 'bg-background-200 hover:bg-background-300' });
    expect(button).toEqual(expect.arrayContaining(['bg-background-200', 'hover:bg-background-300']));
    expect(button).not.toContain('active:bg-primary-700');
  });

  // With both classes present, their order in the style sheet would decide which one applies.
  it.each([
    ["the caller's padding", { className: 'px-2' }],
    ['the padding of a link', { variant: 'link' }],
  ] as const)('replaces the padding of its size with %s', async (_, props) => {
    const { button } = await renderButton({ size: 'lg', ...props });
    expect(button).not.toContain('px-xl');
  });

  it.each([{ isDisabled: true }, { disabled: true }])('ignores presses with %p', async (off) => {
    const onPress = jest.fn();
    const { button } = await renderButton({ ...off, onPress });
    await fireEvent.press(screen.getByRole('button'));
    expect(onPress).not.toHaveBeenCalled();
    expect(button).toContain('opacity-70');
  });

  it('contains any glyph of an icon component, which tests find by its `testID`', async () => {
    await render(
      <Button>
        <ButtonIcon as={FeatherIcon} name="check" testID="icon" />
      </Button>,
    );
    const unknownGlyph = '?';
    expect(screen.getByTestId('icon')).not.toHaveTextContent(unknownGlyph);
  });
});
