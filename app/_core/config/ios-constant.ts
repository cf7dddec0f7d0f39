export const IOS_CONSTANT = {
  notch: {
    /** The CSS selector of the document's body on an iPhone with a notch. */
    selector: 'body.iphoneX',
    statusBar: { height: 12 },
  },
}
