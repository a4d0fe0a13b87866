import { fireEvent, render, screen } from '@testing-library/react-native';
import { Button, type ButtonProps, ButtonText } from './button';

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
    [
      'a default link',
      { variant: 'link', action: 'default' },
      ['bg-base-bg', 'px-l'],
      ['text-typography-900'],
    ],
  ] as const)('draws %s', async (_, props, ground, words) => {
    const { button, text } = await renderButton(props);
    expect(button).toEqual(expect.arrayContaining([...ground]));
    expect(text).toEqual(expect.arrayContaining([...words]));
  });

  it("puts a part's own size before the button's", async () => {
    const { text } = await renderButton({ size: 'md' }, { size: 'lg' });
    expect(text).toContain('text-lg');
  });

  it("doesn't flash in its action's colour on a ground of the caller's", async () => {
    const { button } = await renderButton({ className: 'bg-background-200 hover:bg-background-300' });
    expect(button).toEqual(expect.arrayContaining(['bg-background-200', 'hover:bg-background-300']));
    expect(button).not.toContain('active:bg-primary-700');
  });

  // Left side by side, the style sheet's order would decide between them, and not the caller.
  it.each([
    ["a caller's padding", { className: 'px-2' }],
    ['that of a link', { variant: 'link' }],
  ] as const)("gives up its size's padding for %s", async (_, props) => {
    const { button } = await renderButton({ size: 'lg', ...props });
    expect(button).not.toContain('px-xl');
  });

  it.each([{ isDisabled: true }, { disabled: true }])('takes no press with %p', async (off) => {
    const onPress = jest.fn();
    const { button } = await renderButton({ ...off, onPress });
    await fireEvent.press(screen.getByRole('button'));
    expect(onPress).not.toHaveBeenCalled();
    expect(button).toContain('opacity-70');
  });
});
