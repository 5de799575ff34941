void main() {
    o = sprite();
}
