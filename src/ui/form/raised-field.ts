/**
 * Fields have the colour of the page, which makes them look sunk on a modal's panel and vanish on the page
 * itself: there they are raised instead.
 */
export const raisedField = 'border-outline-200 bg-background-500';
