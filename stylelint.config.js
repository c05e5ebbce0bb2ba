/** Allows only styles that the browsers in package.json's browserslist support. */
export default {
  plugins: ['stylelint-browser-compat'],
  overrides: [{ files: ['**/*.vue'], customSyntax: 'postcss-html' }],
  rules: {
    'plugin/browser-compat': [true, {
      allow: {
        partialImplementation: true,
        // Optional improvements: the app also works in browsers that ignore them.
        features: [
          'contain', 'contain-intrinsic-height', 'contain-intrinsic-size', 'content-visibility', 'field-sizing', 'overscroll-behavior',
          'overscroll-behavior-x', 'resize', 'scrollbar-width', 'text-wrap', '-webkit-touch-callout',
        ].map((name) => `properties.${name}`).concat(
          // The plug-in's data says "since Safari 18", but older versions support them, too.
          'selectors.-webkit-slider-runnable-track', 'selectors.-webkit-slider-thumb',
        ),
      },
    }],
  },
}
