import { inOrder } from './inOrder.ts';

export const vi = inOrder(`
Đến nội dung bài học
Hiện hoặc ẩn điều hướng
Điều hướng bài học
Đóng điều hướng
Mục lục
Trang bìa
Phần {n}: {title}
Phần {n} trên {total}: {title}
Phần {n} trên {total}
Đến phần {n}
Trước
Tiếp
Tiếp tục đến: {title}
phút
phần
phần
Tác giả
Tổ chức
Thời lượng
Trắc nghiệm
Phần này chưa có nội dung.
Còn {n} câu hỏi
Còn {n} câu hỏi
 để tiếp tục
Hoàn thành
Đã hoàn thành bài học
Bỏ qua
Thời gian còn lại
Lời đọc của phần này
Phát lời đọc
Tạm dừng lời đọc
Đọc thêm →
Đóng
Chứng nhận hoàn thành
Chứng nhận rằng
Học viên
đã hoàn thành
Điểm cuối cùng
Cấp bởi
Ngày
Tải PDF
Thông tin
Mẹo
Cảnh báo
Nguy hiểm
Nguồn
Sao chép
Đã sao chép
Tiếp tục
Hiện bản ghi lời
Ẩn bản ghi lời
Trình duyệt của bạn không phát được video này.
Phụ đề
Đến hình {n}
Phát
Tạm dừng
Hiện ra
Nhấn để hiện ra
So sánh trước / sau
(không có số liệu)
Viết suy nghĩ của bạn ở đây…
Suy nghĩ riêng
{len} / {min} ký tự
Kiểm tra câu trả lời
Thử lại
Đúng rồi!
Đúng một phần
Chưa đúng lắm
Điền vào
Ghép cặp
Sắp xếp
Câu hỏi
Chỗ trống cần điền
— Chọn —
Câu trả lời của bạn…
Nhóm
Ghép các mục với nhau
Hình cần ghép
Chuyển lên
Chuyển xuống
Chọn tất cả câu đúng
Có
Không
Đúng
Sai
Giải thích
{n} điểm so với bài kiểm tra đầu
Tải xuống
Nhấn để lật
Không có dữ liệu để hiện
Đang vẽ {kind}…
Không hiện được sơ đồ ({kind}).
Đã tìm thấy {n} / {total}
Cảm ơn góp ý của bạn
`);
