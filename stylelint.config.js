/** Styles keep to what the web views of package.json's browserslist can draw. */
export default {
  plugins: ['stylelint-browser-compat'],
  overrides: [{ files: ['**/*.vue'], customSyntax: 'postcss-html' }],
  rules: {
    'plugin/browser-compat': [true, {
      allow: {
        partialImplementation: true,
        // These save work, or please, where they are known; the others do well without them.
        features: [
          'contain', 'contain-intrinsic-height', 'contain-intrinsic-size', 'content-visibility', 'field-sizing', 'overscroll-behavior',
          'overscroll-behavior-x', 'resize', 'scrollbar-width', 'text-wrap', '-webkit-touch-callout',
        ].map((name) => `properties.${name}`).concat(
          // Safari has long known them.
          'selectors.-webkit-slider-runnable-track', 'selectors.-webkit-slider-thumb',
        ),
      },
    }],
  },
}
