export const IOS_CONSTANT = {
  notch: {
    /** The body of the page on a phone with a notch. */
    selector: 'body.iphoneX',
    statusBar: { height: 12 },
  },
}
